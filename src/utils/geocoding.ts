import { withQuery } from '../api/client/path';
import { API_BASE } from '../api/client/transport';
import { buildSettings } from '../buildSettings';
import { whileSignedIn } from '../platform/device/signedIn';

const BASE = buildSettings.nominatimBase || API_BASE;
const USER_AGENT = `TeziVarandel/1.0 (${buildSettings.contactEmail})`;
/** The public service allows one request a second. */
const SPACING_MS = 1100;
const LONGEST_LOOKUP_MS = 8000;

type Address = Record<string, unknown>;

interface ReverseAnswer {
  display_name?: string;
  address?: Address;
}

interface SearchAnswer {
  name?: string;
  display_name?: string;
  lat: string;
  lon: string;
  type?: string;
  category?: string;
  osm_id?: number;
}

/** `localite` is the text to show and to store. */
export interface Quartier {
  quartier: string;
  ville: string;
  localite: string;
  displayName: string;
}

let lastRequest = 0;

async function waitForTurn(): Promise<void> {
  // If the phone's clock was set back, still wait no longer than the usual spacing.
  const wait = Math.min(SPACING_MS, lastRequest + SPACING_MS - Date.now());
  if (wait > 0) await new Promise((resolve) => setTimeout(resolve, wait));
  lastRequest = Date.now();
}

const ask = <T>(address: string, init?: RequestInit) => whileSignedIn(load<T>(address, init));

async function load<T>(address: string, init?: RequestInit): Promise<T> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), LONGEST_LOOKUP_MS);
  try {
    const answer = await fetch(address, {
      ...init,
      headers: { 'User-Agent': USER_AGENT, 'Accept-Language': 'fr', ...init?.headers },
      signal: abort.signal,
    });
    if (!answer.ok) throw new Error(`Nominatim HTTP ${answer.status}`);
    return (await answer.json()) as T;
  } finally {
    clearTimeout(timer);
  }
}

function warn(name: string, error: unknown): void {
  console.warn(`[geocode] ${name} failed:`, (error as Error).message);
}

export async function reverseGeocode(lat: number, lon: number) {
  try {
    const query = { lat, lon, format: 'json', 'accept-language': 'fr', zoom: 18 };
    const place = await ask<ReverseAnswer>(withQuery(`${BASE}/reverse`, query));
    return { display_name: place.display_name, address: place.address };
  } catch (error) {
    warn('reverseGeocode', error);
    return null;
  }
}

export async function reverseGeocodeQuartier(lat: number, lon: number): Promise<Quartier | null> {
  await waitForTurn();
  try {
    const query = { lat, lon, format: 'json', 'accept-language': 'fr' };
    const place = await ask<ReverseAnswer>(withQuery(`${BASE}/reverse`, query));
    return nameQuartier(place);
  } catch (error) {
    warn('reverseGeocodeQuartier', error);
    return null;
  }
}

export async function searchAddress(
  q: string | null | undefined,
  { limit = 5, countrycodes = 'mg' }: { limit?: number; countrycodes?: string } = {},
) {
  if (!q || q.trim().length < 3) return [];
  await waitForTurn();
  try {
    const query = {
      q,
      format: 'json',
      limit: Math.min(limit, 10),
      countrycodes,
      'accept-language': 'fr',
    };
    const places = await ask<SearchAnswer[]>(withQuery(`${BASE}/search`, query), {
      headers: { Accept: 'application/json' },
    });
    return places.map((place) => ({
      name: place.name || place.display_name?.split(',')[0] || 'Lieu',
      display_name: place.display_name,
      latitude: parseFloat(place.lat),
      longitude: parseFloat(place.lon),
      type: place.type,
      category: place.category,
      osm_id: place.osm_id,
    }));
  } catch (error) {
    warn('searchAddress', error);
    return [];
  }
}

const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

function nameQuartier({ address = {}, display_name }: ReverseAnswer): Quartier {
  const firstOf = (...fields: string[]) =>
    fields.map((field) => textOf(address[field])).find(Boolean) ?? '';
  const quartier = firstOf(
    'suburb',
    'neighbourhood',
    'quarter',
    'city_district',
    'town',
    'village',
  );
  const ville =
    firstOf('city', 'municipality', 'town', 'village') || townOfCounty(textOf(address.county));
  return {
    quartier,
    ville,
    localite: joinNames(quartier, ville),
    displayName: display_name ?? '',
  };
}

/** "District d'Antananarivo Renivohitra" → "Antananarivo", "District de Toamasina II" → "Toamasina". */
function townOfCounty(county: string): string {
  return county
    .replace(/^district(?:\s+|$)(?:d['’]|(?:de|du|des)\s+)?/i, '')
    .trim()
    .replace(/\s+(?:atsimondrano|avaradrano|renivohitra)$/i, '')
    .replace(/\s+[IVXLC]{1,4}$/, '');
}

/** "Analakely - Antananarivo", or one name if it contains the other. */
function joinNames(quartier: string, ville: string): string {
  const district = quartier.toLowerCase();
  const town = ville.toLowerCase();
  if (!quartier) return ville;
  if (!ville || district === town || district.startsWith(`${town} `)) return quartier;
  return town.startsWith(`${district} `) ? ville : `${quartier} - ${ville}`;
}

import type { Position } from '../api/places';

const MAP_SITE = 'https://www.openstreetmap.org';

export const mapPermalink = ({ lat, lng }: Position): string =>
  `${MAP_SITE}/?mlat=${lat}&mlon=${lng}#map=17/${lat}/${lng}`;

export const mapSearchLink = (place: string): string =>
  `${MAP_SITE}/search?query=${encodeURIComponent(place)}`;

const NUMBER = '([\\d.-]+)';
const form = (pattern: string) => new RegExp(pattern.replaceAll('N', NUMBER), 'i');

/** Coordinates in links, latitude first. A pair of patterns stands for two separate parameters. */
const FORMS: (RegExp | [RegExp, RegExp])[] = [
  form('^geo:N,N'),
  [form('[?&]mlat=N'), form('[?&]mlon=N')],
  form(`#map=[\\d.-]+/N/N`),
  form('@N,N'),
  [form('[?&](?:lat|latitude)=N'), form('[?&](?:lng|lon|longitude)=N')],
  form('[?&](?:q|query)=N(?:%2C|,)N'),
];

export function parseCoordsFromUrl(link: unknown): Position | null {
  if (typeof link !== 'string') return null;
  const text = link.trim();
  for (const pattern of FORMS) {
    const [lat, lng] = Array.isArray(pattern)
      ? pattern.map((key) => parseFloat(key.exec(text)?.[1] ?? ''))
      : (pattern.exec(text)?.slice(1) ?? []).map(parseFloat);
    if (Math.abs(lat ?? NaN) <= 90 && Math.abs(lng ?? NaN) <= 180) return { lat: lat!, lng: lng! };
  }
  return null;
}

/*
 * Answers two kinds of request from a fixed list of towns: which place is nearest to a position,
 * and which places match some words. Both pass the town through toAnswer, so their results have
 * one form. The map tiles take their labels from the same list and use the suburb field to tell
 * the capital's districts from the towns.
 */
import { Hono } from 'hono';

import { folded, wordsOf } from '../folded';
import type { Env } from '../http';

interface Town {
  name: string;
  suburb?: string;
  city: string;
  county: string;
  state: string;
  latitude: number;
  longitude: number;
}

const capital = (suburb: string, latitude: number, longitude: number): Town => ({
  name: suburb,
  suburb,
  city: 'Antananarivo',
  county: "District d'Antananarivo Renivohitra",
  state: 'Analamanga',
  latitude,
  longitude,
});

const town = (city: string, state: string, latitude: number, longitude: number): Town => ({
  name: city,
  city,
  county: `District de ${city}`,
  state,
  latitude,
  longitude,
});

/**
 * The order counts twice: a place's position gives its id, and where two labels overlap on a tile,
 * the earlier place keeps its name.
 */
export const TOWNS: Town[] = [
  capital('Analakely', -18.9068, 47.5262),
  capital('Isoraka', -18.9139, 47.5201),
  capital('Andohalo', -18.9187, 47.5312),
  capital('Ambohijatovo', -18.9117, 47.5296),
  capital('Mahamasina', -18.9193, 47.5246),
  capital('Ankorondrano', -18.8832, 47.5267),
  capital('Ivandry', -18.8784, 47.5361),
  capital('Ambanidia', -18.9226, 47.5403),
  town('Itaosy', 'Analamanga', -18.9176, 47.4719),
  town('Ivato', 'Analamanga', -18.7969, 47.4788),
  town('Antsirabe', 'Vakinankaratra', -19.8659, 47.0333),
  town('Ambositra', "Amoron'i Mania", -20.5301, 47.2443),
  town('Fianarantsoa', 'Haute Matsiatra', -21.4536, 47.0857),
  town('Toamasina', 'Atsinanana', -18.1492, 49.4023),
  town('Moramanga', 'Alaotra-Mangoro', -18.9472, 48.2308),
  town('Mahajanga', 'Boeny', -15.7167, 46.3167),
  town('Antsiranana', 'Diana', -12.2765, 49.2917),
  town('Sambava', 'Sava', -14.2667, 50.1667),
  town('Morondava', 'Menabe', -20.2847, 44.3175),
  town('Toliara', 'Atsimo-Andrefana', -23.3568, 43.6917),
  town('Tôlanaro', 'Anosy', -25.0316, 46.9918),
];

/** Places farther from every known town have no address. */
const FARTHEST_DEGREES = 2;

/** A place in the form of Nominatim's answers. */
function toAnswer(place: Town) {
  const { name, suburb, city, county, state, latitude, longitude } = place;
  // Looks for the object itself, so callers must pass an entry of TOWNS; a copy would get the id
  // 0.
  const id = TOWNS.indexOf(place) + 1;
  // A town has no suburb, and the empty part is left out of the display name: "Itaosy, District de
  // Itaosy, Analamanga, Madagascar".
  const parts = [suburb, city, county, state, 'Madagascar'];
  return {
    place_id: id,
    osm_type: 'node',
    osm_id: id,
    lat: String(latitude),
    lon: String(longitude),
    category: 'place',
    type: suburb ? 'suburb' : 'town',
    name,
    display_name: parts.filter(Boolean).join(', '),
    address: { suburb, city, county, state, country: 'Madagascar', country_code: 'mg' },
  };
}

/** Takes the place of OpenStreetMap's Nominatim, so that the demo needs no internet. */
export const addresses = new Hono<Env>();

addresses.get('/reverse', (c) => {
  const latitude = Number(c.req.query('lat') ?? NaN);
  const longitude = Number(c.req.query('lon') ?? NaN);
  // Measured in plain degrees, as on a flat grid, which is enough to rank towns. From -18.91,
  // 47.53 the nearest is Ambohijatovo, about 0.002 away.
  const distance = (place: Town) =>
    Math.hypot(place.latitude - latitude, place.longitude - longitude);
  // Sorts a copy, because sorting TOWNS itself would change the ids.
  const [nearest] = [...TOWNS].sort((a, b) => distance(a) - distance(b));
  // Without a latitude or longitude the distance is NaN, the comparison fails and the error is
  // sent.
  return nearest && distance(nearest) < FARTHEST_DEGREES
    ? c.json(toAnswer(nearest))
    : c.json({ error: 'Unable to geocode' });
});

addresses.get('/search', (c) => {
  const words = wordsOf(c.req.query('q') ?? '');
  const countries = c.req.query('countrycodes')?.split(',') ?? ['mg'];
  if (words.length === 0 || !countries.includes('mg')) return c.json([]);
  // Every word must occur somewhere in the display name, even inside a longer word, so the name of
  // a region finds all its towns.
  const found = TOWNS.map(toAnswer).filter(({ display_name }) =>
    words.every((word) => folded(display_name).includes(word)),
  );
  // A limit that is missing, zero or not a number becomes 10.
  return c.json(found.slice(0, Number(c.req.query('limit')) || 10));
});

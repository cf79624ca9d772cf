import { Hono } from 'hono';

import { folded, wordsOf } from '../folded';
import type { Env } from '../http';
import { PLACES, type Place } from '../seed/places';

/** Beyond this the look-up knows nothing, about as far as two towns lie apart. */
const FARTHEST_DEGREES = 2;

/** A place in the form of Nominatim's answers. */
function toAnswer(place: Place) {
  const { name, suburb, city, county, state, latitude, longitude } = place;
  const id = PLACES.indexOf(place) + 1;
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
export const places = new Hono<Env>();

places.get('/reverse', (c) => {
  const latitude = Number(c.req.query('lat') ?? NaN);
  const longitude = Number(c.req.query('lon') ?? NaN);
  const distance = (place: Place) =>
    Math.hypot(place.latitude - latitude, place.longitude - longitude);
  const [nearest] = [...PLACES].sort((a, b) => distance(a) - distance(b));
  return nearest && distance(nearest) < FARTHEST_DEGREES
    ? c.json(toAnswer(nearest))
    : c.json({ error: 'Unable to geocode' });
});

places.get('/search', (c) => {
  const words = wordsOf(c.req.query('q') ?? '');
  const countries = c.req.query('countrycodes')?.split(',') ?? ['mg'];
  if (words.length === 0 || !countries.includes('mg')) return c.json([]);
  const found = PLACES.map(toAnswer).filter(({ display_name }) =>
    words.every((word) => folded(display_name).includes(word)),
  );
  return c.json(found.slice(0, Number(c.req.query('limit')) || 10));
});

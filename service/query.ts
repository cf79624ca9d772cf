import type { Context } from 'hono';

import type { Position } from '../src/api/places';

/** The query's `lat` and `lng`, when both are there and can be a place on earth. */
export function positionOf(c: Context): Position | null {
  const lat = parseFloat(c.req.query('lat') ?? '');
  const lng = parseFloat(c.req.query('lng') ?? '');
  return Math.abs(lat) <= 90 && Math.abs(lng) <= 180 ? { lat, lng } : null;
}

/** A flag of the query, written 1 or true. */
export const isOn = (value?: string) => value === '1' || value === 'true';

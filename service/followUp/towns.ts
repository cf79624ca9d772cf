/*
 * Splits a city label into its parts and averages coordinates into one point, whether from
 * members' pins or from known towns.
 */
import type { Position } from '../../src/api/places';
import { TOWNS } from '../map/addresses';

/** "Isoraka - Antananarivo" is a district of a town. */
export function zoneOf(city: string): { zone: string; ville: string } {
  // A label without " - " fills both fields: "Antsirabe" gives zone and ville "Antsirabe".
  const [zone = city, ville = zone] = city.split(' - ');
  return { zone, ville };
}

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/**
 * Averaging nothing would give NaN, hence null.
 */
export const middle = (places: Position[]): Position | null =>
  places.length === 0
    ? null
    : { lat: mean(places.map(({ lat }) => lat)), lng: mean(places.map(({ lng }) => lng)) };

export const townAt = (name: string) =>
  middle(
    TOWNS.filter((town) => town.name === name || town.city === name).map((town) => ({
      lat: town.latitude,
      lng: town.longitude,
    })),
  );

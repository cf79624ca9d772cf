import type { JourneyEvent } from '../../api/books';
import { PALETTES } from '../../theme/palettes';
import { drawJourney } from './buildJourneyMapHtml';

const at = (lat: number | null, copyIndex?: number, type = 'declared'): JourneyEvent => ({
  type,
  lat,
  lng: 47.5,
  copyIndex,
  label: 'Isoraka',
  ts: '2025-03-02T22:00:00Z',
});

test('events keep their numbers when one of them has no position, and each copy its line', () => {
  const events = [at(1), at(null), at(2, 8, 'picked_up'), at(3), at(4, 1, 'unheard of')];
  const { stops, lines } = drawJourney(events, PALETTES.marine, false);
  expect(stops.map(({ number, kind, copyColor }) => [number, kind, copyColor])).toEqual([
    [1, 'Déclaré', '#9B2C2C'],
    [3, 'Récupéré du relais', '#9B2C2C'],
    [4, 'Déclaré', '#9B2C2C'],
    [5, 'Déclaré', '#3B82F6'],
  ]);
  // Late evening in UTC is the next day in Madagascar.
  expect(stops[0]).toMatchObject({ label: 'Isoraka', sub: '', date: '03/03/2025' });
  expect(lines.map(({ points }) => points.map(({ lat }) => lat))).toEqual([[1, 3], [4], [2]]);
});

test('only places where copies were deposited are drawn to the metre', () => {
  const events = [at(-18.87912), at(-18.90455, 0, 'deposited'), at(-18.90455, 0, 'current')];
  const { stops, lines } = drawJourney(events, PALETTES.marine, false);
  const drawn = [-18.879, -18.90455, -18.90455];
  expect(stops.map((stop) => stop.at.lat)).toEqual(drawn);
  expect(lines[0]?.points.map(({ lat }) => lat)).toEqual(drawn);
});

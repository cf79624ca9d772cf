import type { MapBookGroup, MapData, MapMember } from '../../../api/places';
import { spreadOffset } from './drawMarkers';
import { markersFor } from './markersFor';

const here = { lat: -18.879123, lng: 47.507456 };
const metresAway = { lat: -18.87912, lng: 47.50745 };
const elsewhere = { lat: -18.9, lng: 47.5 };
const all = { books: true, relays: true, members: true };

const group = (...titles: string[]): MapBookGroup => ({
  ...here,
  location_name: 'Isoraka',
  books_count: titles.length,
  books: titles.map((title) => ({
    uuid: `b-${title}`,
    copy_uuid: `c-${title}`,
    title,
    author: 'Hugo',
  })),
});
const depot = { ...here, id: 7, name: 'Kiosque', address: 'Rue du lac', member_name: 'Hery' };
const member = (change: Partial<MapMember> = {}): MapMember => ({
  ...here,
  uuid: 'm',
  name: 'Hery',
  city: 'Ivato',
  is_relay: true,
  relay_depot_id: 7,
  ...change,
});

const markers = (data: MapData, search = '', layers = all) =>
  markersFor({ books: [], depots: [], members: [], ...data }, search, layers);
const titles = (...args: Parameters<typeof markers>) =>
  markers(...args).map(({ color, popup }) => `${color} ${popup.title}`);

test('one book opens its page, several their list', () => {
  const [one, several] = markers({ books: [group('Ravina'), group('A', 'B')] });
  expect(one?.popup).toMatchObject({
    title: 'Ravina',
    place: 'Isoraka',
    button: { message: { a: 'nav', type: 'book', id: 'b-Ravina', copyId: 'c-Ravina' } },
  });
  expect(several?.popup).toMatchObject({
    title: '2 livres',
    button: { message: { a: 'book_group', key: '-188791_475075', location: 'Isoraka' } },
  });
});

test.each([
  [{ is_open_now: true, books_count: 2 }, 'Ouvert', '2 livres'],
  [{ is_open_now: 0 as const, books_count: 1 }, 'Fermé', '1 livre'],
  [{ books_count: 0 }, undefined, 'Aucun livre'],
])('a relay point with %j', (fields, badge, count) => {
  const [marker] = markers({ depots: [{ ...depot, ...fields }] });
  expect(marker?.popup.badge?.text).toBe(badge);
  expect(marker?.popup.lines).toEqual([count, 'Rue du lac', 'Géré par : Hery']);
});

test.each([
  ['at the own relay point', metresAway, all, ['relay Kiosque']],
  ['at the own relay point, relays hidden', {}, { ...all, relays: false }, ['member Hery']],
  ['elsewhere', elsewhere, all, ['relay Kiosque', 'member Hery']],
  ['without a relay point', { relay_depot_id: null }, all, ['relay Kiosque', 'relay Hery']],
  [
    'without a relay point, relays hidden',
    { relay_depot_id: null },
    { ...all, relays: false },
    ['member Hery'],
  ],
  ['without a position', { relay_depot_id: null, lat: 0 }, all, ['relay Kiosque']],
  ['no more', { relay_depot_id: null, is_relay: false }, all, ['relay Kiosque', 'member Hery']],
])('a relay member %s', (_, change, layers, shown) => {
  expect(titles({ depots: [depot], members: [member(change)] }, '', layers)).toEqual(shown);
});

test('a relay member says where and when books can be left, another member only the town', () => {
  const relay = {
    relay_depot_id: null,
    relay_depot_name: 'Kiosque',
    relay_depot_hours: 'Sam 8h-12h',
    relay_depot_address: 'Rue du lac',
  };
  const members = [member(relay), member({ ...relay, is_relay: false })];
  const button = { label: 'Voir ›', message: { a: 'nav', type: 'member', id: 'm' } };
  expect(markers({ members }).map(({ popup }) => popup)).toMatchObject([
    {
      lines: ['Membre relais · Relais : Kiosque · Ivato', 'Horaire : Sam 8h-12h', 'Rue du lac'],
      button,
    },
    { lines: ['Ivato'], button },
  ]);
});

test.each([
  ['HUGO', ['book Éden']],
  ['eden', ['book Éden']],
  ['lac', ['relay Kiosque']],
  ['ivato', []],
  ['her', ['member Hery']],
])('the search for %s', (search, shown) => {
  const data = { books: [group('Éden')], depots: [depot], members: [member(elsewhere)] };
  expect(titles(data, search)).toEqual(shown);
});

test.each([
  [0, 3, 45, 0],
  [1, 3, 45, 120],
  [5, 11, 80, (5 * 360) / 11],
])('marker %d of %d at one point stands %d pixels away at %d°', (index, count, distance, angle) => {
  const [x, y] = spreadOffset(index, count);
  expect(Math.hypot(x, y)).toBeCloseTo(distance);
  expect((Math.atan2(y, x) * 180) / Math.PI).toBeCloseTo(angle > 180 ? angle - 360 : angle);
});

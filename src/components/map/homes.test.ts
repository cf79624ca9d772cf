import { hideHomes } from './homes';

const point = { lat: -18.90455, lng: 47.52134 };
const home = { lat: -18.87912, lng: 47.50746 };
const office = { lat: -18.91238, lng: 47.53664 };
const depot = { ...point, id: 7, name: 'Kiosque' };
const member = (at: typeof home, change = {}) => ({
  uuid: 'm',
  name: 'Hery',
  is_relay: true,
  relay_depot_id: 7,
  ...at,
  ...change,
});
const group = (at: typeof home) => ({ ...at, location_name: '', books_count: 0, books: [] });

test('homes are shown to three decimals; relay points and the head office stay exact', () => {
  const near = { lat: -18.879, lng: 47.507 };
  const { depots, members, books } = hideHomes(
    {
      depots: [depot],
      members: [member(point), member(home), member(point, { is_relay: false })],
      books: [point, office, home].map(group),
    },
    { name: 'Siège', latitude: office.lat, longitude: office.lng },
  );
  expect(depots).toEqual([depot]);
  expect(members).toMatchObject([point, near, { lat: -18.905, lng: 47.521 }]);
  expect(books).toMatchObject([point, office, near]);
});

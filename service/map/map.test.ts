/*
 * Checks that other members get the same position for a member wherever it is shown: among the
 * map's members, among its books and in a book's journey. placesOf collects the three, with
 * undefined for each one not shown, so a single comparison covers them all.
 */
import type { BookJourney } from '../../src/api/books';
import type { MapData } from '../../src/api/places';
import type { Preferences } from '../../src/api/preferences';
import { testClient } from '../testClient';

const [MIORA, TAHINA, STRANGER] = ['034 00 000 01', '034 00 000 02', '034 00 000 14'];

/** A member's place on the map and in the journeys of books, as another member sees it. */
async function placesOf(name: string, phone: string, { store, send, signIn } = testClient()) {
  const account = store.accounts.find((each) => each.name === name)!;
  // Puts the first copy with the member before anything is requested; the map's books and the
  // journey then have an entry to show.
  store.copies[0]!.place = { type: 'member', id: account.id };
  await signIn(phone);
  const { data: map } = await send<MapData>('GET', '/api/map');
  const path = `/api/books/${store.copies[0]!.bookUuid}/journey`;
  const { data: journey } = await send<BookJourney>('GET', path);
  return [
    map.members?.find(({ uuid }) => uuid === account.uuid),
    map.books?.find(({ location_name: place }) => place === `Chez ${name}`),
    journey.events.find(({ label, lat }) => label === `Chez ${name}` && lat),
  ].map((place) => place && [place.lat, place.lng]);
}

test.each([
  ['a home, to some 100 metres', 'Mbola Rafanomezantsoa', [-18.905, 47.531]],
  ['a relay point kept at home, exactly', 'Zo Andriantsitohaina', [-19.8659, 47.0333]],
])('others see %s', async (_, name, place) => {
  expect(await placesOf(name, STRANGER)).toEqual([place, place, place]);
});

test('who shows themselves to friends alone is on no map of a stranger', async () => {
  const service = testClient();
  const shown: Partial<Preferences> = { privacy_profile_visibility: 'friends' };
  await service.signIn(TAHINA);
  await service.send('PATCH', '/api/preferences/privacy', shown);
  const nowhere = [undefined, undefined, undefined];
  // Must be the account that TAHINA signs in to, whose setting was just changed.
  const { name } = service.store.accounts[1]!;
  // Passes the same service on, since a new one would start without the changed setting.
  expect(await placesOf(name, STRANGER, service)).toEqual(nowhere);
  expect(await placesOf(name, MIORA, service)).not.toContain(undefined);
});

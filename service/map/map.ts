/*
 * Serves the map's data: groups of books, relay points and members' homes, each as its own layer,
 * along with the address of the tiles. A request for the map takes the copies in circulation once
 * and hands them to both the books and the relay points, so the two layers start from the same
 * set. The tiles and the address search are mounted here too.
 */
import { Hono } from 'hono';

import type { MapData, TileConfig } from '../../src/api/places';
import { pinnedPosition } from '../../src/utils/positions';
import { type KeptCopy, inCirculation, keptCopies } from '../books/catalogue';
import { groupBy } from '../groupBy';
import { ok, originOf } from '../http';
import { hidesHome, homeOf } from '../members/homes';
import type { Account } from '../members/members';
import { depotRecord } from '../relayPoints/depotRecord';
import { isInService } from '../relayPoints/inService';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import { addresses } from './addresses';
import { tiles } from './tiles';

/**
 * Makes one pin for each keeper, leaving out those without coordinates. Copies are not merged by
 * title: two copies of one book count as 2 and appear twice, told apart by copy_uuid.
 */
const bookGroups = (copies: KeptCopy[]) =>
  [...groupBy(copies, (copy) => copy.keeper)]
    .filter(([keeper]) => keeper.latitude && keeper.longitude)
    .map(([{ type, name, latitude, longitude }, held]) => ({
      lat: latitude,
      lng: longitude,
      location_name: type === 'member' ? `Chez ${name}` : name,
      books_count: held.length,
      books: held.map(({ uuid, title }) => ({
        uuid: title.uuid,
        copy_uuid: uuid,
        title: title.title,
        author: title.author,
      })),
    }));

const relayPoints = (store: Store, copies: KeptCopy[]) =>
  store.relayPoints
    .filter((point) => isInService(store, point))
    .map((point) => depotRecord(store, copies, point, null))
    .flatMap((point) => {
      const position = pinnedPosition(point);
      // In flatMap an empty list drops the point, while the plain object below is kept as one
      // entry.
      if (!position) return [];
      return {
        ...position,
        id: point.id,
        uuid: point.uuid,
        name: point.name,
        address: point.address,
        hours: point.hours,
        is_open_now: point.is_open,
        books_count: point.books_count,
        member_name: point.manager_name,
      };
    });

const pinnedMembers = (store: Store, reader: Account) =>
  store.accounts.flatMap((account) => {
    const position = homeOf(store, account);
    // Whether a home is hidden depends on who asks, so the result for one reader must not be
    // reused for another.
    if (!position || account.status !== 'active' || hidesHome(store, account, reader)) return [];
    const point = store.relayPoints.find(({ id }) => id === account.relay_depot_id);
    return {
      ...position,
      uuid: account.uuid,
      name: account.name,
      city: account.city,
      is_relay: !!account.is_relay_member,
      relay_depot_id: point?.id ?? null,
      relay_depot_name: point?.name ?? null,
      relay_depot_hours: point?.opening_hours ?? null,
      relay_depot_address: point?.address ?? null,
    };
  });

const routes = new Hono<MemberEnv>();

routes.get('/map', membersOnly, (c) => {
  const { store, member } = c.var;
  // Without types, all three layers are sent. With types=books, the other two keys are absent from
  // the answer rather than empty.
  const types = (c.req.query('types') ?? 'books,depots,members').split(',');
  const copies = inCirculation(keptCopies(store, member));
  return ok<MapData>(c, {
    ...(types.includes('books') && { books: bookGroups(copies) }),
    ...(types.includes('depots') && { depots: relayPoints(store, copies) }),
    ...(types.includes('members') && { members: pinnedMembers(store, member) }),
  });
});

// Needs no signed-in member. The braces in tileUrl are sent as they stand, for the map in the
// browser to fill in.
routes.get('/config/map', (c) =>
  ok<TileConfig>(c, {
    tileUrl: `${originOf(c)}/tiles/{z}/{x}/{y}.svg`,
    attribution: 'Plan de démonstration',
  }),
);

/**
 * The tiles' prefix must agree with tileUrl above. The addresses sit at the root, which makes
 * their paths /reverse and /search.
 */
export const map: Subject = {
  routes: [
    ['/api', routes],
    ['/tiles', tiles],
    ['/', addresses],
  ],
};

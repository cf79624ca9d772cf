import { type Context, Hono } from 'hono';

import type {
  Depot,
  Organization,
  Position,
  RelayDirectory,
  RelayDirectoryEntry,
  RelayMember,
} from '../../src/api/places';
import { pinnedPosition } from '../../src/utils/positions';
import { copyRecord, titlesAtOffice } from '../books/bookRecords';
import { HEAD_OFFICE, copiesAt, keptCopies } from '../books/catalogue';
import { officeKeeper } from '../borrows/lendersAt';
import { meetForBook } from '../friends/mayWriteTo';
import { ok, positionOf, stop } from '../http';
import { isAdmin } from '../members/accounts';
import { homeOf } from '../members/homes';
import type { Account } from '../members/members';
import { addressOf } from '../preferences/preferencesOf';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import { promisedCopies } from '../transfers/promisedCopies';
import { depotRecord, distanceKm } from './depotRecord';
import { isInService } from './inService';
import { managedPoints } from './managedPoints';
import { seedOrganization, seedRelayPoints } from './seedRelayPoints';

/** A stored relay point. For its books, manager's name and whether it is open see `depotRecord`. */
export interface RelayPoint {
  id: number;
  uuid: string;
  name: string;
  address: string;
  city: string;
  description: string | null;
  phone: string;
  latitude: number | null;
  longitude: number | null;
  opening_hours: string | null;
  /** "member": kept at a member's home. */
  type: 'member' | 'partner';
  member_id: number | null;
  is_active: boolean;
}

/** The association itself, whose head office lends and takes books too. */
export type HeadOffice = Omit<Organization, 'books_count'> & {
  opening_hours: string;
};

interface RelayTables {
  organization: HeadOffice;
  relayPoints: RelayPoint[];
}

interface Listed {
  name: string;
  distance_km?: number | null;
}

const nearestFirst = (a: Listed, b: Listed) =>
  (a.distance_km ?? Infinity) - (b.distance_km ?? Infinity) || byName(a, b);
const byName = (a: Listed, b: Listed) => a.name.localeCompare(b.name, 'fr');

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

routes.get('/', (c) => {
  const { store, member } = c.var;
  const from = positionOf(c);
  const radius = Number(c.req.query('radius')) || Infinity;
  const copies = keptCopies(store);
  const points = store.relayPoints
    .filter((point) => isInService(store, point) || isAdmin(member))
    .map((point) => depotRecord(store, copies, point, from));
  const near = points.filter(({ distance_km: distance }) => (distance ?? 0) <= radius);
  return ok<Depot[]>(c, near.sort(from ? nearestFirst : byName));
});

const relayMembers = (store: Store) =>
  store.accounts.filter((account) => !!account.is_relay_member && account.status === 'active');

const pointOf = (store: Store, member: Account) =>
  store.relayPoints.find(({ id }) => id === member.relay_depot_id);

function officeEntry(store: Store, from: Position | null) {
  const { organization } = store;
  return {
    ...organization,
    kind: 'org' as const,
    name: HEAD_OFFICE,
    manager_name: officeKeeper(store)?.name ?? null,
    books_count: titlesAtOffice(store),
    distance_km: distanceKm(from, pinnedPosition(organization)),
  };
}

routes.get('/directory', (c) => {
  const { store, member: reader } = c.var;
  const from = positionOf(c) ?? pinnedPosition(reader);
  const copies = keptCopies(store);
  const points = store.relayPoints
    .filter((point) => isInService(store, point))
    .map((point) => ({
      kind: 'depot' as const,
      ...depotRecord(store, copies, point, from),
      // The manager's key, not the relay point's: the app writes messages to the manager.
      uuid: store.accounts.find(({ id }) => id === point.member_id)?.uuid,
    }));
  const members = relayMembers(store).map((account) => {
    const point = pointOf(store, account);
    return {
      kind: 'member' as const,
      uuid: account.uuid,
      name: account.name,
      city: account.city,
      phone: account.phone,
      avatar_url: account.avatar_url,
      relay_hours: account.relay_hours,
      relay_depot_name: point?.name,
      relay_depot_active: point?.is_active,
      books_count: copiesAt(copies, { type: 'member', id: account.id }).length,
      distance_km: distanceKm(from, homeOf(store, account)),
    };
  });
  const office = officeEntry(store, from);
  const items: RelayDirectoryEntry[] = [office, ...points, ...members];
  return ok<RelayDirectory>(c, {
    items: items.sort(from ? nearestFirst : byName),
    myPosition: from,
  });
});

routes.get('/relays', (c) => {
  const { store, member } = c.var;
  const from = positionOf(c);
  const copies = keptCopies(store);
  const rows = relayMembers(store).map((account) => {
    const point = pointOf(store, account);
    const home = homeOf(store, account);
    return {
      uuid: account.uuid,
      member_uuid: account.uuid,
      member_id: account.id,
      relay_user_id: account.id,
      name: account.name,
      member_name: account.name,
      city: account.city ?? null,
      address: meetForBook(store, member, account) ? addressOf(store, account) : null,
      description: account.bio ?? null,
      latitude: home?.lat ?? null,
      longitude: home?.lng ?? null,
      ...(from && { distance_km: distanceKm(from, home) }),
      relay_hours: account.relay_hours ?? null,
      books_in_transit: copiesAt(copies, { type: 'member', id: account.id }).length,
      depot_id: point?.id ?? null,
      relay_depot_name: point?.name ?? null,
    } satisfies RelayMember;
  });
  return ok(c, rows.sort(from ? nearestFirst : byName));
});

function shownPoint(c: Context<MemberEnv>): RelayPoint {
  const { store, member } = c.var;
  const point = store.relayPoints.find(({ id }) => String(id) === c.req.param('id'));
  const isShown =
    point && (isInService(store, point) || isAdmin(member) || point.member_id === member.id);
  return isShown ? point : stop(c, 404, 'Point relais introuvable.');
}

routes.get('/:id/books', (c) => {
  const { store } = c.var;
  const point = shownPoint(c);
  return ok(c, copiesAt(keptCopies(store), { type: 'depot', id: point.id }).map(copyRecord));
});

routes.get('/:id', (c) => {
  const { store } = c.var;
  const point = shownPoint(c);
  const copies = keptCopies(store);
  const promised = promisedCopies(store);
  const held = copiesAt(copies, { type: 'depot', id: point.id }).filter(
    ({ id, isFree }) => isFree && !promised.has(id),
  );
  return ok(c, { ...depotRecord(store, copies, point, null), books: held.map(copyRecord) });
});

export const relayPoints: Subject<RelayTables> = {
  seed: () => ({ organization: seedOrganization(), relayPoints: seedRelayPoints() }),
  routes: [
    ['/api/depots', routes],
    ['/api/depots', managedPoints],
  ],
};

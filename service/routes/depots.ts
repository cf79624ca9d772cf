import { Hono } from 'hono';

import type { Depot, RelayDirectory, RelayDirectoryEntry } from '../../src/api/places';
import { copyRecord } from '../bookRecords';
import { copiesAt, keptCopies } from '../catalogue';
import { depotRecord, distanceKm } from '../depotRecord';
import { ok, refuse } from '../http';
import { positionOf } from '../query';
import { type MemberEnv, membersOnly } from '../signedIn';

interface Listed {
  name: string;
  distance_km?: number | null;
}

const nearestFirst = (a: Listed, b: Listed) =>
  (a.distance_km ?? Infinity) - (b.distance_km ?? Infinity) || byName(a, b);
const byName = (a: Listed, b: Listed) => a.name.localeCompare(b.name, 'fr');

export const depots = new Hono<MemberEnv>();
depots.use(membersOnly);

/** Points out of service too: their administrators find them here. */
depots.get('/', (c) => {
  const { store } = c.var;
  const from = positionOf(c);
  const radius = Number(c.req.query('radius')) || Infinity;
  const copies = keptCopies(store);
  const points = store.relayPoints.map((point) => depotRecord(store, copies, point, from));
  const near = points.filter(({ distance_km: distance }) => (distance ?? 0) <= radius);
  return ok<Depot[]>(c, near.sort(from ? nearestFirst : byName));
});

depots.get('/directory', (c) => {
  const { store } = c.var;
  const from = positionOf(c);
  const copies = keptCopies(store);
  const points = store.relayPoints
    .filter((point) => point.is_active)
    .map((point) => ({ kind: 'depot' as const, ...depotRecord(store, copies, point, from) }));
  const keepers = store.accounts.filter(
    (account) => !!account.is_relay_member && account.status === 'active',
  );
  const members = keepers.map((account) => {
    const point = store.relayPoints.find(({ id }) => id === account.relay_depot_id);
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
      distance_km: distanceKm(from, account),
    };
  });
  const items: RelayDirectoryEntry[] = [...points, ...members];
  return ok<RelayDirectory>(c, {
    items: items.sort(from ? nearestFirst : byName),
    myPosition: from,
  });
});

depots.get('/:id/books', (c) => {
  const { store } = c.var;
  const point = store.relayPoints.find(({ id }) => String(id) === c.req.param('id'));
  if (!point) return refuse(c, 404, 'Point relais introuvable.');
  return ok(c, copiesAt(keptCopies(store), { type: 'depot', id: point.id }).map(copyRecord));
});

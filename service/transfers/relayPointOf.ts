import type { Context } from 'hono';

import { lendersAt } from '../borrows/lendersAt';
import { stop } from '../http';
import { isAdmin } from '../members/accounts';
import { notify } from '../notifications/notify';
import { isInService } from '../relayPoints/inService';
import type { RelayPoint } from '../relayPoints/relayPoints';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';

type C = Context<MemberEnv>;

/** Ends the request of members who do not run the relay point. Administrators may do all. */
export function checkManager(c: C, point?: RelayPoint): RelayPoint {
  const { member } = c.var;
  if (!point) return stop(c, 409, 'Point relais introuvable.');
  const runsIt = point.member_id === member.id;
  return runsIt || isAdmin(member) ? point : stop(c, 409, "Ce point relais n'est pas le vôtre.");
}

export const pointById = (c: C, id: unknown) =>
  c.var.store.relayPoints.find((point) => String(point.id) === String(id));

export const relayPointOf = (c: C) => checkManager(c, pointById(c, c.req.param('id')));

export function destinationOf(c: C, from: RelayPoint, id: unknown): RelayPoint {
  const point = pointById(c, id);
  if (!point?.member_id || !isInService(c.var.store, point) || point === from) {
    return stop(c, 409, 'Ce dépôt ne peut pas recevoir de livres pour le moment.');
  }
  return point;
}

export const tellRelayPoint = (store: Store, id: number, title: string, body: string) =>
  lendersAt(store, { type: 'depot', id }).forEach((manager) =>
    notify(store, manager, { type: 'batch_receive', title, body }),
  );

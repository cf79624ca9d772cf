import { randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import type { CreatedRelayPoint } from '../../src/api/relayPoints';
import { endReturnsTo } from '../borrows/endReturns';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, textOrNull } from '../http';
import { accountById, accountByUuid } from '../members/accounts';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import { type MemberEnv, adminsOnly } from '../signedIn';
import { type Store, newId } from '../store';
import type { RelayPoint } from './relayPoints';

const SHORTEST_ADDRESS = 5;

export const managedPoints = new Hono<MemberEnv>();

/** The type "account_update" makes the manager's phone load their rights again. */
function tellManager(store: Store, { name, member_id: id, is_active: isActive }: RelayPoint): void {
  const manager = id && accountById(store, id);
  if (!manager) return;
  notify(store, manager, {
    type: 'account_update',
    title: isActive ? 'Point relais de nouveau en service' : 'Point relais hors service',
    body: isActive
      ? `« ${name} » reçoit de nouveau des livres.`
      : `« ${name} » ne reçoit plus de livres pour le moment.`,
  });
}

managedPoints.put('/:id', adminsOnly, async (c) => {
  const { store } = c.var;
  const point = store.relayPoints.find(({ id }) => String(id) === c.req.param('id'));
  if (!point) return refuse(c, 404, 'Point relais introuvable.');
  const body = await readBody(c);
  if ('name' in body && !textOrNull(body.name))
    return refuse(c, 400, 'Donnez un nom au point relais.');

  const was = point.is_active;
  for (const field of ['name', 'address', 'phone'] as const) {
    if (field in body) point[field] = textOrNull(body[field]) ?? '';
  }
  if ('opening_hours' in body) point.opening_hours = textOrNull(body.opening_hours);
  if ('is_active' in body) point.is_active = !!body.is_active;
  if (was !== point.is_active) tellManager(store, point);
  if (!point.is_active) endReturnsTo(store, point);
  logAction(c, was && !point.is_active ? 'deactivate_depot' : 'update_depot', point.name);
  return ok(c);
});

function putInCharge(store: Store, member: Account, point: RelayPoint): void {
  point.member_id = member.id;
  Object.assign(member, { is_relay_member: true, relay_depot_id: point.id });
  notify(store, member, {
    type: 'account_update',
    title: 'Vous êtes membre-relais',
    body: `Le point relais « ${point.name} » vous est confié. Merci !`,
    data: { action: 'relay_promotion' },
  });
}

managedPoints.post('/', adminsOnly, async (c) => {
  const { store } = c.var;
  const body = await readBody(c);
  const name = textOrNull(body.name);
  const address = textOrNull(body.address) ?? '';
  if (!name) return refuse(c, 400, 'Donnez un nom au point relais.');
  if (address.length < SHORTEST_ADDRESS) return refuse(c, 400, "L'adresse est trop courte.");
  const { linked_member_uuid: uuid } = body;
  const responsible = uuid ? accountByUuid(store, String(uuid)) : undefined;
  if (uuid && responsible?.status !== 'active') return refuse(c, 409, 'Membre introuvable.');
  if (responsible?.is_relay_member) {
    return refuse(
      c,
      409,
      `${responsible.name} est déjà membre-relais : choisissez quelqu'un d'autre.`,
    );
  }

  const degrees = (value: unknown) => (typeof value === 'number' ? value : null);
  const point: RelayPoint = {
    id: newId(store),
    uuid: randomUUID(),
    name,
    address,
    city: textOrNull(body.city) ?? '',
    description: null,
    phone: textOrNull(body.phone) ?? '',
    latitude: degrees(body.latitude),
    longitude: degrees(body.longitude),
    opening_hours: textOrNull(body.opening_hours),
    type: 'partner',
    member_id: null,
    is_active: true,
  };
  store.relayPoints.push(point);
  if (responsible) putInCharge(store, responsible, point);
  logAction(c, 'create_depot', point.name);
  return ok<CreatedRelayPoint>(c, {
    responsible: responsible && { name: responsible.name },
    promoted_to_relay: !!responsible,
  });
});

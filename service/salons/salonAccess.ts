import type { Context } from 'hono';

import type { ServerEvent, ServerEvents } from '../../src/api/realtime';
import { rowInPath, stop } from '../http';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';
import type { StoredSalon } from './salons';

export const salonOf = (c: Context<MemberEnv>): StoredSalon =>
  rowInPath(c, c.var.store.salons, 'salon', 'Salon introuvable.');

export const isModerator = (salon: StoredSalon, member: Account) =>
  salon.creatorId === member.id || salon.roles.get(member.id) === 'moderator' || isAdmin(member);

/** For members who were excluded from it, a public salon is like a private one. */
export const isClosedTo = ({ isPrivate, excluded }: StoredSalon, { id }: Account) =>
  isPrivate || excluded.has(id);

/** Administrators read a private salon only as its members. */
export const mayRead = (salon: StoredSalon, member: Account) =>
  !isClosedTo(salon, member) || salon.roles.has(member.id);

export function readableSalon(c: Context<MemberEnv>): StoredSalon {
  const salon = salonOf(c);
  if (!mayRead(salon, c.var.member)) stop(c, 409, 'Ce salon est réservé à ses membres.');
  return salon;
}

export function writableSalon(
  c: Context<MemberEnv>,
  sent?: 'message' | 'pièce jointe',
): StoredSalon {
  const salon = readableSalon(c);
  if (salon.isArchived) {
    stop(c, 409, `Ce salon est archivé${sent ? `, vous ne pouvez plus envoyer de ${sent}` : ''}.`);
  }
  return salon;
}

export function moderatedSalon(c: Context<MemberEnv>): StoredSalon {
  const salon = salonOf(c);
  if (!isModerator(salon, c.var.member)) stop(c, 409, "Réservé à l'équipe du salon.");
  return salon;
}

export function tellSalon<Event extends ServerEvent>(
  { channel }: Store,
  { uuid }: StoredSalon,
  event: Event,
  payload: Omit<ServerEvents[Event], 'salonUuid'>,
): void {
  channel.emitToSalon(uuid, event, {
    salonUuid: uuid,
    ...payload,
  } as unknown as ServerEvents[Event]);
}

import { HOUR } from '../../src/utils/durations';
import type { Copy } from '../books/books';
import { isAsked, isHandedOver, keepers, keptFor } from '../books/catalogue';
import { accountById } from '../members/accounts';
import { markSettled } from '../notifications/notify';
import { liftSuspension } from '../signedIn';
import type { Store } from '../store';
import { copiesUnderWay } from '../transfers/copiesUnderWay';
import { isPaused } from './borrowRefusal';
import type { Reservation } from './borrows';
import { endReturns } from './endReturns';
import { withdrawCode } from './handoverCodes';
import { quotedTitle, tell } from './tell';
import { tellDueDates } from './tellDueDates';

const withStatus = (store: Store, status: Reservation['status']) =>
  store.reservations.filter((row) => row.status === status);

/** Tells the member where their reservation stands now. Earlier notifications of it are marked as read. */
export function tellMember(store: Store, row: Reservation, title: string, body: string): void {
  const type = row.status === 'confirmed' ? 'reservation_confirmed' : 'reservation';
  markSettled(store, /^reservation/, [row.bookUuid], row.memberId);
  tell(store, [accountById(store, row.memberId)], row, { type, title, body });
}

/** Extends the time to confirm by as long as borrowing is paused, since nobody can confirm then. */
function holdTurns(store: Store): void {
  const { queueClock } = store;
  const now = Date.now();
  const passed = now - Date.parse(queueClock.settled_at);
  queueClock.settled_at = new Date(now).toISOString();
  if (!isPaused(store)) return;
  for (const row of withStatus(store, 'confirmed')) {
    if (!row.expires_at) continue;
    row.expires_at = new Date(Date.parse(row.expires_at) + passed).toISOString();
  }
}

const isActive = (store: Store, memberId: number) =>
  accountById(store, memberId)?.status === 'active';

/** Suspended members keep their place in the queue. Copies kept for them go to others, and they can scan no code. */
function passOver(store: Store): void {
  store.accounts.forEach(liftSuspension);
  for (const code of store.handoverCodes.filter(({ scannerId: id }) => !isActive(store, id))) {
    const receiver = accountById(store, code.scannerId)?.name ?? 'Ce relais';
    if (code.returnTo) endReturns(store, [code], receiver);
    withdrawCode(store, code);
  }
  for (const row of withStatus(store, 'confirmed')) {
    if (isActive(store, row.memberId)) continue;
    Object.assign(row, { status: 'waiting', copyId: null, expires_at: null });
  }
  for (const loan of store.loans) {
    if (!isAsked(loan) || isActive(store, loan.borrowerId)) continue;
    Object.assign(loan, { status: 'pending', isKept: false });
  }
}

function endTurns(store: Store, isThere: (copy: Copy) => boolean): void {
  for (const row of withStatus(store, 'confirmed')) {
    const copy = store.copies.find(({ id }) => id === row.copyId);
    const book = quotedTitle(store, row);
    if (row.expires_at && Date.parse(row.expires_at) <= Date.now()) {
      row.status = 'expired';
      tellMember(store, row, 'Délai expiré', `Votre tour pour ${book} est passé.`);
    } else if (!copy || !isThere(copy)) {
      Object.assign(row, { status: 'waiting', copyId: null, expires_at: null });
      const body = `L'exemplaire de ${book} n'est plus là. Vous gardez votre place dans la file.`;
      tellMember(store, row, 'Encore un peu de patience', body);
    }
  }
}

function beginTurn(store: Store, row: Reservation, copy: Copy): void {
  const { reservation_confirm_hours: hours } = store.settings;
  const expires_at = new Date(Date.now() + hours * HOUR).toISOString();
  Object.assign(row, { status: 'confirmed', copyId: copy.id, expires_at });
  // The text names no hours: members may read it a day later, and a pause of all loans moves the deadline.
  const body = `${quotedTitle(store, row)} vous attend. Le temps qui reste pour confirmer est dans « Mes livres ».`;
  tellMember(store, row, "C'est votre tour !", body);
}

/**
 * Keeps each free copy for the first in line. This runs before and after every request to the service,
 * so queues are up to date whatever has freed a copy or ended a turn.
 */
export function settleQueues(store: Store): void {
  const lent = new Set(store.loans.filter(isHandedOver).map(({ copyId }) => copyId));
  const underWay = copiesUnderWay(store);
  const keeperOf = keepers(store);
  const isThere = (copy: Copy) =>
    !copy.withdrawal_status &&
    !lent.has(copy.id) &&
    !underWay.has(copy.id) &&
    keeperOf(copy.place).isOpen;
  holdTurns(store);
  passOver(store);
  endTurns(store, isThere);
  tellDueDates(store);

  const kept = keptFor(store);
  const awaited = new Set(withStatus(store, 'waiting').map(({ bookUuid }) => bookUuid));
  for (const copy of store.copies) {
    if (!awaited.has(copy.bookUuid) || kept.has(copy.id) || !isThere(copy)) continue;
    const requests = store.loans.filter(
      (loan) => loan.copyId === copy.id && isAsked(loan) && isActive(store, loan.borrowerId),
    );
    const waiting = withStatus(store, 'waiting').filter(
      (row) => row.bookUuid === copy.bookUuid && isActive(store, row.memberId),
    );
    const [first] = [...requests, ...waiting].sort((a, b) =>
      a.created_at.localeCompare(b.created_at),
    );
    if (first && 'memberId' in first) beginTurn(store, first, copy);
  }
}

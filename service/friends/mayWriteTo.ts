import { isOver } from '../../src/utils/eventRules';
import { isHandedOver, isOngoing } from '../books/catalogue';
import { lendersTo } from '../borrows/lendersAt';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import { isStaff } from '../signedIn';
import type { Store } from '../store';
import { statusBetween } from './friendship';

/** Two members have a book to hand over, so they may write to each other without being friends. */
export function meetForBook(store: Store, one: Account, other: Account): boolean {
  const places = new Map(store.copies.map(({ id, place }) => [id, place]));
  const readers = new Map(
    store.loans.filter(isHandedOver).map(({ copyId, borrowerId }) => [copyId, borrowerId]),
  );
  const meets = (borrower: Account, holder: Account) =>
    store.loans
      .filter((loan) => isOngoing(loan) && loan.borrowerId === borrower.id)
      .some(({ copyId }) => {
        const place = places.get(copyId);
        const isLender = place && lendersTo(store, borrower.id, place).includes(holder);
        return isLender || readers.get(copyId) === holder.id;
      });
  return meets(one, other) || meets(other, one);
}

/** The organiser of a coming event may answer members who wrote first. */
const mayAnswer = (store: Store, organizer: Account, other: Account): boolean =>
  store.events.some((event) => event.organizerId === organizer.id && !isOver(event, Date.now())) &&
  store.messages.some(
    ({ senderId, receiverId }) => senderId === other.id && receiverId === organizer.id,
  );

/**
 * Members who hear from friends alone are still written to by the team, by those who meet them for
 * a book, and in answer to what they asked an organiser. Anyone may write to the team.
 */
export const mayWriteTo = (store: Store, member: Account, other: Account): boolean =>
  !!preferencesOf(store, other).privacy_allow_messages ||
  statusBetween(store, member, other) === 'accepted' ||
  isStaff(other) ||
  isStaff(member) ||
  meetForBook(store, member, other) ||
  mayAnswer(store, member, other);

import type { FriendshipStatus } from '../../src/api/friends';
import { isOver } from '../../src/utils/eventRules';
import { isHandedOver, isOpen } from '../books/catalogue';
import { lendersTo } from '../lending/lendersAt';
import type { Account } from '../members/members';
import { isStaff } from '../signedIn';
import type { Store } from '../store';

/** Two members have a book to hand over, so they may write to each other without being friends. */
function meetForBook(store: Store, one: Account, other: Account): boolean {
  const places = new Map(store.copies.map(({ id, place }) => [id, place]));
  const readers = new Map(
    store.loans.filter(isHandedOver).map(({ copyId, borrowerId }) => [copyId, borrowerId]),
  );
  const meets = (borrower: Account, holder: Account) =>
    store.loans
      .filter((loan) => isOpen(loan) && loan.borrowerId === borrower.id)
      .some(({ copyId }) => {
        const place = places.get(copyId);
        const isLender = place && lendersTo(store, borrower.id, place).includes(holder);
        return isLender || readers.get(copyId) === holder.id;
      });
  return meets(one, other) || meets(other, one);
}

export const friendshipOf = (store: Store, one: Account, other: Account) =>
  store.friendships.find(
    ({ requesterId, receiverId }) =>
      (requesterId === one.id && receiverId === other.id) ||
      (requesterId === other.id && receiverId === one.id),
  );

export function statusBetween(
  store: Store,
  member: Account,
  other: Account,
): FriendshipStatus['status'] {
  const friendship = friendshipOf(store, member, other);
  if (!friendship) return 'none';
  if (friendship.status === 'accepted') return 'accepted';
  return friendship.requesterId === member.id ? 'pending_sent' : 'pending_received';
}

/** Anyone may ask who organises an event about it, and gets an answer. */
function meetForEvent(store: Store, member: Account, other: Account): boolean {
  const organises = ({ id }: Account) =>
    store.events.some((event) => event.organizerId === id && !isOver(event));
  const hasAsked = ({ senderId, receiverId }: Store['messages'][number]) =>
    senderId === other.id && receiverId === member.id;
  return organises(other) || (organises(member) && store.messages.some(hasAsked));
}

/**
 * Friends write to each other; so do those who meet for a book or an event, and anyone to the team.
 */
export const mayWriteTo = (store: Store, member: Account, other: Account): boolean =>
  statusBetween(store, member, other) === 'accepted' ||
  isStaff(other) ||
  meetForBook(store, member, other) ||
  meetForEvent(store, member, other);

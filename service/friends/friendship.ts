/*
 * Finds the row that links two members and reads it from one side, which also decides whether a
 * profile is open to a reader. Other modules rely on these answers for listing, searching and
 * writing.
 */
import type { FriendshipStatus } from '../../src/api/friends';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import type { Store } from '../store';

/**
 * Both directions are tried, so the order of the two members does not matter here, unlike in
 * `statusBetween`.
 */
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

/** Whether a member shows the other one more than a name and a picture. */
export function showsProfileTo(store: Store, member: Account, reader: Account): boolean {
  const { privacy_profile_visibility: shownTo } = preferencesOf(store, member);
  // Kept as a function so that the rows are searched only when the setting is "friends". A pending
  // request does not count.
  const isFriend = () => statusBetween(store, reader, member) === 'accepted';
  return member === reader || shownTo === 'public' || (shownTo === 'friends' && isFriend());
}

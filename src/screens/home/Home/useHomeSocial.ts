import type { User } from '../../../api/auth';
import { challenges } from '../../../api/challenges';
import { home } from '../../../api/home';
import { members } from '../../../api/members';
import { salons } from '../../../api/salons';
import { usePosition } from '../../../hooks/usePosition';
import { useRecord, useSharedRecord } from '../../../hooks/useRecord';
import { pinnedPosition } from '../../../utils/positions';
import { firstRecords, FRESH_FOR_MS, useHome } from './homeRecords';

const POSITION_PATIENCE_MS = 8000;
const RADIUS_KM = 10;
const NEARBY_BOOKS = 10;

/** Cards further down the page load only when `isSettled`. One that fails is not shown. */
export function useHomeSocial(user: User | null, isSettled: boolean) {
  const first = firstRecords(user);
  const readingNow = useSharedRecord(first.readingNow);
  const together = useSharedRecord(first.together);
  const buddy = useHome('buddy', home.buddy, ['friends', 'members'], isSettled);
  const wishes = useHome('shared wishes', () => home.sharedWishes(2), ['friends'], isSettled);
  const poll = useHome('poll', salons.activePoll, ['salons', 'salonPolls'], isSettled);
  const running = useHome('challenges', challenges.active, ['challenges', 'loans'], isSettled);
  const ranking = useHome(
    'contributors',
    () => members.topContributors(),
    ['reviews', 'members'],
    isSettled,
  );

  const pinned = pinnedPosition(user);
  const found = usePosition(isSettled && !!user && !pinned, POSITION_PATIENCE_MS);
  const place = pinned ?? found;
  const isPlaceSought = place === undefined;
  const nearby = useRecord(
    ['home', 'nearby', place?.lat, place?.lng],
    () => home.nearbyBooks(place!, RADIUS_KM, NEARBY_BOOKS),
    { enabled: isSettled && !!place, freshFor: FRESH_FOR_MS, shows: ['copies'] },
  );
  return {
    isTopLoading: readingNow.isLoading || together.isLoading,
    friendsReadingNow: readingNow.data ?? [],
    activeWithFriends: together.data ?? [],
    readingBuddy: buddy.data,
    wishlistIntersections: wishes.data ?? [],
    activePoll: poll.data,
    /** Undefined until known: for an empty list the card offers to launch a challenge. */
    friendChallenges: running.data,
    topContributors: ranking.data ?? [],
    nearbyBooks: nearby.data ?? [],
    hasNearbyFailed: !nearby.data && nearby.failure !== null,
    nearbyLoading: !isSettled || isPlaceSought || nearby.isLoading,
  };
}

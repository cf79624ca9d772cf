import type { User } from '../../../api/auth';
import { challenges } from '../../../api/challenges';
import type { ApiResponse } from '../../../api/client/api';
import type { Subject } from '../../../api/client/changes';
import { home } from '../../../api/home';
import { members } from '../../../api/members';
import { salons } from '../../../api/salons';
import { usePosition } from '../../../hooks/usePosition';
import { useRecord } from '../../../hooks/useRecord';
import { pinnedPosition } from '../../../utils/positions';

/** What friends do changes slowly: a minute old is good enough. */
const FRESH_FOR = 60_000;
const POSITION_PATIENCE = 8000;
const RADIUS_KM = 10;
const NEARBY_BOOKS = 10;


const useSocial = <Data>(
  name: string,
  ask: () => Promise<ApiResponse<Data>>,
  shows: Subject[],
  enabled: boolean,
) => useRecord(['home', name], ask, { freshFor: FRESH_FOR, shows, enabled });

/**
 * What the social cards show; those further down wait for `isSettled`. A request that fails leaves
 * its card empty, without a message.
 */
export function useHomeSocial(user: User | null, isSettled: boolean) {
  const readingNow = useSocial('reading now', home.readingNow, ['friends'], true);
  const together = useSocial('reading together', home.readingTogether, ['friends', 'loans'], true);
  const buddy = useSocial('buddy', home.buddy, ['friends'], isSettled);
  const wishes = useSocial('shared wishes', () => home.sharedWishes(2), ['friends'], isSettled);
  const poll = useSocial('poll', salons.activePoll, ['salons', 'salonPolls'], isSettled);
  const running = useSocial('challenges', challenges.active, ['challenges', 'loans'], isSettled);
  const ranking = useSocial('contributors', () => members.topContributors(), ['reviews'], isSettled);

  const pinned = pinnedPosition(user);
  const found = usePosition(isSettled && !!user && !pinned, POSITION_PATIENCE);
  const place = pinned ?? found;
  const isPlaceSought = place === undefined;
  const nearby = useRecord(
    ['home', 'nearby', place?.lat, place?.lng],
    () => home.nearbyBooks(place!, RADIUS_KM, NEARBY_BOOKS),
    { enabled: isSettled && !!place, freshFor: FRESH_FOR, shows: ['copies'] },
  );
  return {
    /** The cards near the top have not loaded. */
    isLoading: readingNow.isLoading || together.isLoading,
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

import type { Position } from '../../src/api/places';
import { nearHome } from '../../src/components/map/homes';
import { groupKey } from '../../src/components/map/mapMessages';
import { pinnedPosition } from '../../src/utils/positions';
import { showsProfileTo } from '../friends/friendship';
import { preferencesOf } from '../preferences/preferencesOf';
import type { Store } from '../store';
import type { Account } from './members';

/**
 * Whether a member's home is hidden from `reader` or, without a reader, from everybody. The homes of relay
 * members are never hidden, since others bring them books.
 */
export const hidesHome = (store: Store, account: Account, reader?: Account): boolean =>
  !account.is_relay_member &&
  (reader
    ? !showsProfileTo(store, account, reader)
    : preferencesOf(store, account).privacy_profile_visibility === 'private');

/** A home as others may see it, moved by some 100 metres. Only a relay point at home is exact. */
export function homeOf({ relayPoints }: Store, account: Account): Position | null {
  const home = pinnedPosition(account);
  const point = pinnedPosition(relayPoints.find(({ id }) => id === account.relay_depot_id));
  if (!home || (point && groupKey(point) === groupKey(home))) return home;
  return nearHome(home);
}

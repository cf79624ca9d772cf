import type { Preferences } from '../../src/api/preferences';
import type { Account } from '../members/members';

/** Demo members show their profiles, so that there is something to see. */
const OPEN: Partial<Preferences> = { privacy_profile_visibility: 'public', privacy_show_online: 1 };

const SHY: Record<number, Partial<Preferences>> = {
  // These two get messages from friends only.
  11: { privacy_allow_messages: 0 },
  40: { privacy_allow_messages: 0 },
  16: { privacy_show_reading_history: 0 },
  21: { privacy_profile_visibility: 'private', privacy_show_online: 0 },
  23: { privacy_profile_visibility: 'friends', privacy_allow_friend_requests: 0 },
};

export const seedPreferences = (accounts: Account[]): Map<number, Partial<Preferences>> =>
  new Map(accounts.map(({ id }) => [id, { ...OPEN, ...SHY[id] }]));

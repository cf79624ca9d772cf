import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';
import { DRAFTS, drafts } from './drafts';
import { queryClient } from './queryClient';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone. Any stored tokens are theirs. */
export const lastMember = () => AsyncStorage.getItem(KEY).catch(() => null);

/** Mood, goal, stopwatch and drafts: `clearCache` does not delete these. */
const isPersonal = (key: string) =>
  key.startsWith('tezi-reading-') ||
  ['tezi_profile_cta_dismiss', 'tezi_addbook_draft', 'tezi_awaiting_picture', DRAFTS].includes(key);

/** Deletes what the phone keeps of a member, except requests that wait to be sent. */
async function forgetMember(): Promise<void> {
  drafts.clear();
  await clearCache();
  const personal = (await AsyncStorage.getAllKeys().catch(() => [])).filter(isPersonal);
  if (personal.length > 0) await AsyncStorage.multiRemove(personal).catch(() => undefined);
}

/** Whose answers are in memory. The phone's store cannot tell: another tab may have written to it. */
let inMemory: string | null = null;

/** Notes who signs in, and first deletes what was kept of another member. */
export async function rememberMember(uuid: string, isRestored = false): Promise<void> {
  if (inMemory !== uuid) {
    queryClient.clear();
    drafts.clear();
  }
  const known = await lastMember();
  // Early versions noted no member: what the phone keeps then belongs to the restored session.
  const isBack = known === uuid || (known === null && isRestored);
  if (isBack && inMemory !== uuid) await drafts.restore();
  inMemory = uuid;
  if (known === uuid) return;
  if (!isBack) await forgetMember();
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

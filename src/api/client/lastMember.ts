import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';
import { queryClient } from './queryClient';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone. Any stored tokens are theirs. */
export const readLastMember = () => AsyncStorage.getItem(KEY);
/** Null also when the phone cannot tell. */
export const lastMember = () => readLastMember().catch(() => null);

/**
 * What the member is writing in a conversation, in a salon, or into a message of their own, by its uuid. The page
 * may close without being asked to, say for a tapped push: the text is there when it opens again.
 */
export const unsentTexts = new Map<string, string>();

/** Mood, goal, stopwatch and drafts: `clearCache` does not delete these. */
const isPersonal = (key: string) =>
  key.startsWith('tezi-reading-') ||
  ['tezi_profile_cta_dismiss', 'tezi_addbook_draft'].includes(key);

/** Deletes what the phone keeps of a member, except requests that wait to be sent. */
export async function forgetMember(): Promise<void> {
  unsentTexts.clear();
  await clearCache();
  const personal = (await AsyncStorage.getAllKeys().catch(() => [])).filter(isPersonal);
  if (personal.length > 0) await AsyncStorage.multiRemove(personal).catch(() => undefined);
}

/** Whose answers are in memory. The phone's store cannot tell: another tab may have written to it. */
let inMemory: string | null = null;

/** Notes who signs in, and first deletes what was kept of another member. */
export async function rememberMember(uuid: string): Promise<void> {
  if (inMemory !== uuid) {
    queryClient.clear();
    unsentTexts.clear();
  }
  inMemory = uuid;
  if ((await lastMember()) === uuid) return;
  await forgetMember();
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

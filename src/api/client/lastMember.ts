import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';
import { queryClient } from './queryClient';
import { UNSENT_TEXTS, unsentTexts } from './unsentTexts';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone. Any stored tokens are theirs. */
export const readLastMember = () => AsyncStorage.getItem(KEY);
/** Null also when the phone cannot tell. */
export const lastMember = () => readLastMember().catch(() => null);

/** Mood, goal, stopwatch and drafts: `clearCache` does not delete these. */
const isPersonal = (key: string) =>
  key.startsWith('tezi-reading-') ||
  ['tezi_profile_cta_dismiss', 'tezi_addbook_draft', UNSENT_TEXTS].includes(key);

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
  const isBack = (await lastMember()) === uuid;
  if (isBack && inMemory !== uuid) await unsentTexts.restore();
  inMemory = uuid;
  if (isBack) return;
  await forgetMember();
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

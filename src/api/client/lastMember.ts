import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';
import { queryClient } from './queryClient';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone. Any stored tokens are theirs. */
export const lastMember = () => AsyncStorage.getItem(KEY).catch(() => null);

/** Mood, goal, stopwatch and drafts: `clearCache` does not delete these. */
const isPersonal = (key: string) =>
  key.startsWith('tezi-reading-') ||
  ['tezi_profile_cta_dismiss', 'tezi_addbook_draft'].includes(key);

async function forgetPersonal(): Promise<void> {
  const keys = (await AsyncStorage.getAllKeys()).filter(isPersonal);
  if (keys.length > 0) await AsyncStorage.multiRemove(keys);
}

/** Whose answers are in memory. The phone's store cannot tell: another tab may have written to it. */
let inMemory: string | null = null;

/** Notes who signs in, and first deletes what was kept of another member. */
export async function rememberMember(uuid: string): Promise<void> {
  if (inMemory !== uuid) queryClient.clear();
  inMemory = uuid;
  if ((await lastMember()) === uuid) return;
  await clearCache();
  await forgetPersonal().catch(() => undefined);
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

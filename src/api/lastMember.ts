import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone: the stored tokens, if any, are theirs. */
export const lastMember = () => AsyncStorage.getItem(KEY).catch(() => null);

/** Notes who signs in. What the phone had kept of another member's messages and loans goes first. */
export async function rememberMember(uuid: string): Promise<void> {
  if ((await lastMember()) === uuid) return;
  await clearCache();
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

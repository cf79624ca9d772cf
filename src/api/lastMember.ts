import AsyncStorage from '@react-native-async-storage/async-storage';

import { clearCache } from './cache';
import { queryClient } from './queryClient';

const KEY = 'tezi_member_uuid';

/** The member who signed in last on this phone: the stored tokens, if any, are theirs. */
export const lastMember = () => AsyncStorage.getItem(KEY).catch(() => null);

/** Notes who signs in. What was kept of another member's messages, loans and wishes goes first. */
export async function rememberMember(uuid: string): Promise<void> {
  if ((await lastMember()) === uuid) return;
  queryClient.clear();
  await clearCache();
  await AsyncStorage.setItem(KEY, uuid).catch(() => undefined);
}

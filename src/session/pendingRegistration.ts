import AsyncStorage from '@react-native-async-storage/async-storage';

import { auth, type PendingStatus } from '../api/auth';
import { parseJson } from '../api/client/parseJson';

const KEY = 'tezi_pending_registration';
const SETTLED: PendingStatus[] = ['active', 'suspended', 'rejected', 'unknown'];

/** A registration sent from this phone that still awaits an answer. */
export interface PendingRegistration {
  userId?: number;
  registeredAt?: number;
}

export const forgetRegistration = () => AsyncStorage.removeItem(KEY).catch(() => undefined);

/** Null when the phone cannot store it. */
export async function keepRegistration(userId: number): Promise<PendingRegistration | null> {
  const record = { userId, registeredAt: Date.now() };
  try {
    await AsyncStorage.setItem(KEY, JSON.stringify(record));
    return record;
  } catch {
    return null;
  }
}

async function isSettled({ userId }: PendingRegistration): Promise<boolean> {
  if (!userId) return false;
  try {
    const { success, data } = await auth.checkPending(userId);
    return success && !!data && SETTLED.includes(data.status);
  } catch {
    return false;
  }
}

/** The stored registration, if the service has not decided on it yet. */
export async function checkRegistration(isActive: boolean): Promise<PendingRegistration | null> {
  const stored = parseJson((await AsyncStorage.getItem(KEY).catch(() => null)) ?? '');
  if (!stored || typeof stored !== 'object') return null;
  if (!isActive && !(await isSettled(stored))) return stored;
  await forgetRegistration();
  return null;
}

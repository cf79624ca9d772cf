import AsyncStorage from '@react-native-async-storage/async-storage';

import { auth, type PendingStatus } from '../api/auth';
import { attempt } from '../api/client/attempt';
import { parseJson } from '../api/client/parseJson';

const KEY = 'tezi_pending_registration';
const SETTLED: PendingStatus[] = ['active', 'suspended', 'rejected', 'unknown'];

export interface PendingRegistration {
  userId?: number;
  registeredAt?: number;
  phone?: string;
  /** The phone number is not confirmed yet, so no administrator sees the registration. */
  needsCode?: boolean;
}

export const forgetRegistration = () => AsyncStorage.removeItem(KEY).catch(() => undefined);

/** Null when the phone cannot store it. */
export async function keepRegistration(
  registration: PendingRegistration,
): Promise<PendingRegistration | null> {
  const record = { ...registration, registeredAt: Date.now() };
  try {
    await AsyncStorage.setItem(KEY, JSON.stringify(record));
    return record;
  } catch {
    return null;
  }
}

async function statusOf({ userId }: PendingRegistration): Promise<PendingStatus | undefined> {
  const answer = userId ? await attempt(() => auth.checkPending(userId)) : null;
  return answer?.success ? answer.data?.status : undefined;
}

/** The stored registration, if the service has not decided on it yet. */
export async function checkRegistration(isActive: boolean): Promise<PendingRegistration | null> {
  const stored = parseJson((await AsyncStorage.getItem(KEY).catch(() => null)) ?? '');
  if (!stored || typeof stored !== 'object') return null;
  const status = isActive ? 'active' : await statusOf(stored);
  if (!status) return stored;
  if (!SETTLED.includes(status)) return { ...stored, needsCode: status === 'pending_phone' };
  await forgetRegistration();
  return null;
}

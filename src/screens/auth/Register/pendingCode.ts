import AsyncStorage from '@react-native-async-storage/async-storage';

import { parseJson } from '../../../api/client/parseJson';

const KEY = 'tezi_pending_otp';
/** As long as the code of the SMS is valid. */
const LIFETIME_MS = 15 * 60 * 1000;

/** A registration whose phone number is not confirmed yet. */
export interface PendingCode {
  userId: number;
  phone?: string;
  registeredAt: number;
  /** False when the code could not be sent by SMS. */
  isSms?: boolean;
}

export const forgetPendingCode = () => AsyncStorage.removeItem(KEY).catch(() => undefined);

export async function savePendingCode(
  userId: number,
  phone: string,
  isSms: boolean,
): Promise<void> {
  const record: PendingCode = { userId, phone, registeredAt: Date.now(), isSms };
  await AsyncStorage.setItem(KEY, JSON.stringify(record)).catch(() => undefined);
}

export async function readPendingCode(): Promise<PendingCode | null> {
  const stored = parseJson((await AsyncStorage.getItem(KEY).catch(() => null)) ?? '');
  if (!stored || typeof stored !== 'object') return null;
  const { userId, phone, registeredAt = 0, isSms } = stored as Partial<PendingCode>;
  if (Date.now() - registeredAt > LIFETIME_MS) {
    await forgetPendingCode();
    return null;
  }
  return userId ? { userId, phone, registeredAt, isSms } : null;
}

/*
 * Issues six-digit codes for an account and a purpose, and checks them later. Both functions share
 * `store.codes`, where a row carries its own expiry and count of wrong tries.
 */
import { randomBytes, randomInt } from 'node:crypto';

import { MINUTE } from '../../src/utils/durations';
import { phoneDigits } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import type { SmsCode } from './auth';

const LIFETIME = 15 * MINUTE;
const MOST_WRONG_TRIES = 5;

/** Only the mobile numbers of the country get text messages. */
const getsSms = (phone: string) => /^03[2-9]\d{7}$/.test(phoneDigits(phone));

/** Replaces the account's earlier code for the same purpose. */
export function sendCode(store: Store, account: Account, purpose: SmsCode['purpose']) {
  // The padding keeps leading zeros: 42 becomes "000042". The code is therefore text and must be
  // compared as text.
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const resetToken = randomBytes(24).toString('base64url');
  store.codes = store.codes.filter(
    (each) => each.accountId !== account.id || each.purpose !== purpose,
  );
  store.codes.push({
    accountId: account.id,
    purpose,
    code,
    resetToken,
    expiresAt: Date.now() + LIFETIME,
    wrongTries: 0,
  });
  if (process.env.NODE_ENV !== 'test') {
    console.log(`SMS à ${account.phone} : Tezi Varandel, votre code est ${code}`);
  }
  // The code is stored even when `smsSent` is false.
  return { smsSent: getsSms(account.phone), resetToken };
}

export function checkCode(
  store: Store,
  isWanted: (row: SmsCode) => boolean,
  code: string,
): SmsCode | undefined {
  const row = store.codes.find(isWanted);
  // After five wrong tries the right code fails too, until `sendCode` replaces the row. The caller
  // cannot tell the reasons apart.
  if (!row || row.expiresAt < Date.now() || row.wrongTries >= MOST_WRONG_TRIES) return undefined;
  // The row stays in the store after a match; removing it is left to the caller.
  if (row.code === code) return row;
  row.wrongTries += 1;
  return undefined;
}

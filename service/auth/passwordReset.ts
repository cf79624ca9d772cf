/*
 * Gives a new password to somebody who cannot sign in. The first request sends a code and returns
 * a resetToken, the second only tests the code, and the last needs both to store the password. The
 * row in store.codes links the three steps.
 */
import { Hono } from 'hono';

import { type Env, ok, readTexts, refuse } from '../http';
import { accountByPhone } from '../members/accounts';
import type { Store } from '../store';
import type { SmsCode } from './auth';
import { hashPassword } from './passwords';
import { endSessions } from './sessions';
import { checkCode, sendCode } from './smsCodes';

/**
 * A given email decides alone, and the phone number is then ignored.
 */
const accountBy = (store: Store, phone: string, email: string) =>
  email
    ? store.accounts.find((each) => each.email?.toLowerCase() === email.toLowerCase())
    : accountByPhone(store, phone);

export const passwordReset = new Hono<Env>();

passwordReset.post('/forgot-password', async (c) => {
  const { store } = c.var;
  const { phone, email } = await readTexts(c, 'phone', 'email');
  if (!phone && !email) return refuse(c, 400, 'Veuillez saisir votre téléphone ou email.');
  const account = accountBy(store, phone, email);
  if (!account) return refuse(c, 404, 'Aucun compte ne correspond à cet identifiant.');
  const { resetToken } = sendCode(store, account, 'password');
  return ok(c, { resetToken }, { message: 'Code envoyé par SMS et email' });
});

passwordReset.post('/verify-reset-code', async (c) => {
  const { store } = c.var;
  const { phone, email, code } = await readTexts(c, 'phone', 'email', 'code');
  const account = accountBy(store, phone, email);
  // With no account found, the id is undefined and matches no row, so the answer is the same as
  // for a wrong code.
  const isTheirs = (row: SmsCode) => row.accountId === account?.id && row.purpose === 'password';
  const row = checkCode(store, isTheirs, code);
  // The row stays in store.codes, because reset-password checks the same code again.
  return row ? ok(c, { resetToken: row.resetToken }) : refuse(c, 400, 'Code incorrect ou expiré.');
});

passwordReset.post('/reset-password', async (c) => {
  const { store } = c.var;
  const { resetToken, code, newPassword } = await readTexts(c, 'resetToken', 'code', 'newPassword');
  if (newPassword.length < 8) return refuse(c, 400, 'Mot de passe : 8 caractères minimum');
  // The account is taken from the row that the resetToken finds, so this request names neither
  // phone nor email.
  const row = checkCode(store, (each) => each.resetToken === resetToken, code);
  if (!row) return refuse(c, 400, 'Code incorrect ou expiré.');
  store.codes = store.codes.filter((each) => each !== row);
  store.passwords.set(row.accountId, hashPassword(newPassword));
  // No session is spared, unlike after a password change, as this request comes from none.
  endSessions(store, (session) => session.accountId === row.accountId);
  return ok(c, undefined, { message: 'Mot de passe réinitialisé.' });
});

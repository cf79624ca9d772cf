/*
 * Changes a signed-in member's password in two requests: the first checks the current password and
 * sends a code, the second takes the code and stores the new password. Nothing is kept of the new
 * password in between, so the phone sends it twice and it is checked twice.
 */
import { Hono } from 'hono';

import { ok, readTexts, refuse } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { hashPassword, isPassword } from './passwords';
import { endSessions, namedSession } from './sessions';
import { checkCode, sendCode } from './smsCodes';

/**
 * Only unaccented letters count as the required letter: "demo-1234" passes, "nouveau-mot" fails
 * for want of a digit.
 */
const isStrong = (password: string) => /^(?=.*[A-Za-z])(?=.*\d).{8,}$/.test(password);
const TOO_WEAK =
  'Le nouveau mot de passe doit faire au moins 8 caractères, avec 1 lettre et 1 chiffre.';

export const passwordChange = new Hono<MemberEnv>();
passwordChange.use(membersOnly);

passwordChange.post('/request-otp', async (c) => {
  const { store, member } = c.var;
  const { currentPassword, newPassword } = await readTexts(c, 'currentPassword', 'newPassword');
  if (!isPassword(currentPassword, store.passwords.get(member.id))) {
    return refuse(c, 400, 'Mot de passe actuel incorrect.');
  }
  if (!isStrong(newPassword)) return refuse(c, 400, TOO_WEAK);
  sendCode(store, member, 'change');
  return ok(c, undefined, { message: 'Code envoyé par SMS.' });
});

passwordChange.post('/confirm', async (c) => {
  const { store, member } = c.var;
  const { newPassword, code } = await readTexts(c, 'newPassword', 'code');
  if (!isStrong(newPassword)) return refuse(c, 400, TOO_WEAK);
  // The purpose keeps codes sent for a registration or a forgotten password from being used here.
  const row = checkCode(
    store,
    ({ accountId, purpose }) => accountId === member.id && purpose === 'change',
    code,
  );
  if (!row) return refuse(c, 400, 'Code incorrect ou expiré.');
  store.codes = store.codes.filter((each) => each !== row);
  store.passwords.set(member.id, hashPassword(newPassword));
  const current = namedSession(c);
  // If the header names no session, current is undefined and all the member's sessions end.
  endSessions(store, (session) => session.accountId === member.id && session !== current);
  return ok(c, undefined, { message: 'Mot de passe modifié avec succès.' });
});

/*
 * Takes a newcomer from the form to waiting for an administrator. An account starts as
 * pending_phone and becomes pending_admin once its code is confirmed, or at once when a flag skips
 * the code; a rejected one can return to pending_admin. Each move to pending_admin notifies the
 * administrators. Pictures are uploaded separately, and a newcomer's form then carries their
 * addresses.
 */
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { PendingStatus, RegistrationResult } from '../../src/api/auth';
import { DAY } from '../../src/utils/durations';
import { type Env, ok, readTexts, refuse } from '../http';
import { accountById, isAdmin, phoneDigits } from '../members/accounts';
import type { Account } from '../members/members';
import { newAccount } from '../members/newAccount';
import { notify } from '../notifications/notify';
import { SESSION_OVER, memberOf, signedIn } from '../signedIn';
import { type Store, newId } from '../store';
import { ownFile, receiveFile } from '../uploads/uploads';
import { hashPassword } from './passwords';
import { checkCode, sendCode } from './smsCodes';

/**
 * Writes one notice for each administrator. The title and userUuid also serve relance-admin, which
 * searches for them to see whether a reminder was sent lately.
 */
function announceRegistration(store: Store, account: Account, title: string): void {
  store.accounts.filter(isAdmin).forEach((admin) =>
    notify(store, admin, {
      type: 'admin',
      title,
      body: `${account.name} attend la validation de son inscription.`,
      data: { action: 'admin_validation', userUuid: account.uuid },
    }),
  );
}

function addAccount(store: Store, account: Partial<Account>, password: string): Account {
  // The given fields come last and so replace the defaults.
  const row = newAccount({
    id: newId(store),
    uuid: randomUUID(),
    name: '',
    phone: '',
    role: 'user',
    status: 'pending_phone',
    is_relay_member: false,
    is_contributor: false,
    created_at: new Date().toISOString(),
    ...account,
  });
  store.accounts.push(row);
  // The hash goes into its own table under the new id. Without that entry, isPassword would refuse
  // every password for the account.
  store.passwords.set(row.id, hashPassword(password));
  return row;
}

export const registration = new Hono<Env>();

registration.post('/register', async (c) => {
  const { store } = c.var;
  const form = await readTexts(
    c,
    'name',
    'email',
    'password',
    'phone',
    'city',
    'avatar_url',
    'residence_doc_url',
  );
  const digits = phoneDigits(form.phone);
  const email = form.email.trim().toLowerCase();
  if (!form.name.trim() || !/^\d{9,13}$/.test(digits) || form.password.length < 8) {
    return refuse(c, 400, 'Nom, téléphone et mot de passe (8 caractères minimum) requis.');
  }
  // One match is enough, by number or by email. An empty email is left out of the comparison, as
  // it identifies nobody.
  const isSame = (each: Account) =>
    phoneDigits(each.phone) === digits || (email !== '' && each.email?.toLowerCase() === email);
  // Any status other than pending_phone blocks the number or email, even rejected or disabled.
  // Past this check, the rows that match are all unconfirmed, so removing them below cannot delete
  // a confirmed account.
  const taken = store.accounts.find((each) => isSame(each) && each.status !== 'pending_phone');
  if (taken) {
    // When both number and email are taken by this account, the message speaks of the number.
    const what = phoneDigits(taken.phone) === digits ? 'Ce numéro de téléphone' : 'Cet email';
    return refuse(c, 409, `${what} est déjà utilisé.`);
  }
  // A registration with an unconfirmed number makes room for a new one: the code may never have arrived.
  store.accounts = store.accounts.filter((each) => !isSame(each));
  const account = addAccount(
    store,
    {
      name: form.name.trim(),
      email: email || null,
      phone: form.phone.trim(),
      city: form.city.trim() || null,
      avatar_url: ownFile(c, form.avatar_url),
      residence_doc_url: ownFile(c, form.residence_doc_url),
    },
    form.password,
  );
  // With this flag on, no code is sent, so the step that verify-phone would do has to happen here,
  // notice included.
  if (store.flags.some((flag) => flag.flagKey === 'skip_otp_verification' && flag.isEnabled)) {
    account.status = 'pending_admin';
    announceRegistration(store, account, 'Nouvelle inscription');
    return ok<RegistrationResult>(c, { userId: account.id, smsSent: false, otpSkipped: true });
  }
  const { smsSent } = sendCode(store, account, 'phone');
  return ok<RegistrationResult>(c, { userId: account.id, smsSent, otpSkipped: false });
});

registration.post('/verify-phone', async (c) => {
  const { store } = c.var;
  const { userId, code } = await readTexts(c, 'userId', 'code');
  // A userId that is not a number becomes NaN and finds no account. The test below then matches no
  // code, and the answer is the same 400 as for a wrong code.
  const account = accountById(store, Number(userId));
  const isTheirs = (row: { accountId: number; purpose: string }) =>
    row.accountId === account?.id && row.purpose === 'phone';
  const row = checkCode(store, isTheirs, code);
  if (!account || !row) return refuse(c, 400, 'Code incorrect ou expiré.');
  // Removing the row makes the code work once only, so the administrators are not notified twice.
  store.codes = store.codes.filter((each) => each !== row);
  account.status = 'pending_admin';
  announceRegistration(store, account, 'Nouvelle inscription');
  return ok(c, undefined, { message: 'Numéro vérifié.' });
});

registration.post('/resend-verification', async (c) => {
  const { store } = c.var;
  const { userId } = await readTexts(c, 'userId');
  const account = accountById(store, Number(userId));
  if (account?.status !== 'pending_phone') {
    return refuse(c, 404, 'Aucun numéro à vérifier pour cette inscription.');
  }
  // sendCode also returns a resetToken. Only smsSent is passed on.
  return ok(c, { smsSent: sendCode(store, account, 'phone').smsSent });
});

/** Anybody can ask for this status without signing in, so it tells nothing of suspended or closed accounts. */
function registrationStatus(account?: Account): PendingStatus {
  // A disabled account gives the same answer as an id that was never used.
  if (!account || account.status === 'disabled') return 'unknown';
  return account.status === 'suspended' ? 'active' : account.status;
}

registration.get('/check-pending/:userId', (c) => {
  const account = accountById(c.var.store, Number(c.req.param('userId')));
  return ok<{ status: PendingStatus }>(c, { status: registrationStatus(account) });
});

registration.post('/relance-admin', async (c) => {
  const { store } = c.var;
  const { userId } = await readTexts(c, 'userId');
  const account = accountById(store, Number(userId));
  if (account?.status !== 'pending_admin') {
    return refuse(c, 404, "Cette inscription n'est pas en attente.");
  }
  const title = "Relance d'inscription";
  // Only earlier reminders count, since the first notice has another title. A reminder sent 23
  // hours ago blocks a new one, one sent 25 hours ago does not.
  const isRecent = store.notifications.some(
    (row) =>
      row.title === title &&
      typeof row.data === 'object' &&
      row.data.userUuid === account.uuid &&
      Date.parse(row.created_at) > Date.now() - DAY,
  );
  // This counts as a success for the phone, but no notice is written, so asking again does not
  // extend the 24 hours.
  if (isRecent) return ok(c, undefined, { message: 'Relance déjà envoyée il y a moins de 24 h.' });
  announceRegistration(store, account, title);
  return ok(c, undefined, { message: "Relance envoyée à l'administrateur." });
});

/**
 * Each entry holds the path, the name of the form part with the file, and the account field that
 * receives its address.
 */
const PICTURES = [
  ['/register-avatar', 'avatar', 'avatar_url'],
  ['/register-residence-doc', 'residence_doc', 'residence_doc_url'],
] as const;

for (const [path, part, field] of PICTURES) {
  // Open to newcomers, who have no account yet, and to members who replace a picture.
  registration.post(path, async (c) => {
    const authorization = c.req.header('authorization');
    const member = memberOf(c.var.store, authorization);
    // No header means a newcomer. A header that leads to no member is refused, because otherwise
    // the file would be stored and the member's picture would silently stay the old one.
    if (!member && authorization) return refuse(c, 401, SESSION_OVER);
    const url = await receiveFile(c, part);
    // The table of uploads is keyed by the bare name, without the /uploads/ in front.
    const upload = c.var.store.uploads.get(url.replace('/uploads/', ''));
    // From here on, the proof of residence is served only to its member and the administrators.
    if (upload && field === 'residence_doc_url') upload.isPrivate = true;
    // A member's account is updated at once. A newcomer has only the returned address, to be sent
    // along with the form.
    if (member) member[field] = url;
    // An earlier decision was about the former document, so the new one has to be verified afresh.
    if (member && field === 'residence_doc_url') member.residence_doc_verified = null;
    return ok(c, { [field]: url });
  });
}

// Uses signedIn and not membersOnly, since the route is for accounts that have been rejected.
registration.post('/resubmit', signedIn, (c) => {
  const { store, member } = c.var;
  if (member.status !== 'rejected') {
    return refuse(c, 409, "Votre inscription n'a pas besoin d'être soumise à nouveau.");
  }
  // The app announces a decision within 48 hours of this date.
  Object.assign(member, { status: 'pending_admin', created_at: new Date().toISOString() });
  // This title differs from that of a reminder, so it does not use up the one reminder allowed in
  // 24 hours.
  announceRegistration(store, member, 'Inscription soumise à nouveau');
  return ok(c, undefined, { message: 'Votre inscription a été soumise à nouveau.' });
});

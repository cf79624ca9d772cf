/*
 * Lets administrators search the members, look for similar names, and decide on registrations and
 * certificates. The router asks for an administrator before each route. A registration is decided
 * once: decide moves it out of pending_admin, settles the notifications about it, tells the
 * applicant and writes to the log. A verdict on a certificate has no such lock, so a later one
 * replaces it.
 */
import { type Context, Hono } from 'hono';

import type { AdminMember } from '../../src/api/adminMembers';
import { logAction } from '../configuration/adminLog';
import { folded, wordsOf } from '../folded';
import { ok, okPage, readBody, readTexts, refuse } from '../http';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import { markSettled, notify } from '../notifications/notify';
import { type MemberEnv, adminsOnly } from '../signedIn';
import { adminRecord, memberInPath } from './adminRecord';
import { similarNames } from './similarNames';

const isInCharge = (account: Account) => isAdmin(account) || !!account.is_relay_member;

export const admission = new Hono<MemberEnv>();
admission.use(adminsOnly);

admission.get('/', (c) => {
  const { store } = c.var;
  const { status, search = '', role_filter: filter } = c.req.query();
  const words = wordsOf(search);
  const found = store.accounts
    .filter((account) => !status || account.status === status)
    .filter((account) => filter !== 'responsable' || isInCharge(account))
    .filter(({ realName, pseudo, phone, email, city }) => {
      // The telephone number goes in twice, as written and without spaces, so that both "034 00"
      // and "03400" find it.
      const known = folded(
        `${realName} ${pseudo} ${phone} ${phone.replace(/\s/g, '')} ${email} ${city}`,
      );
      // Each word may match in a different field, for instance a name and a city.
      return words.every((word) => known.includes(word));
    });
  // Those who have waited longest come first. Sorting in place is harmless here, as filter has
  // made a new array.
  if (status === 'pending_admin') found.sort((a, b) => a.created_at.localeCompare(b.created_at));
  else found.sort((a, b) => a.realName.localeCompare(b.realName, 'fr'));
  return okPage<AdminMember>(
    c,
    found.map((account) => adminRecord(store, account)),
  );
});

admission.get('/:uuid', (c) => ok(c, adminRecord(c.var.store, memberInPath(c))));

admission.get('/:uuid/similar-names', (c) => {
  // A limit that is missing, zero or no number becomes 20.
  const most = Number(c.req.query('limit')) || 20;
  return ok(c, { items: similarNames(c.var.store.accounts, memberInPath(c)).slice(0, most) });
});

const DECIDED = 'Une décision a déjà été prise pour cette inscription.';

function decide(c: Context<MemberEnv>, isAdmitted: boolean, reason = '') {
  const account = memberInPath(c);
  // When two administrators answer the same registration, the second one stops here, before any
  // notification or log entry.
  if (account.status !== 'pending_admin') return refuse(c, 409, DECIDED);
  account.status = isAdmitted ? 'active' : 'rejected';
  // The anchors keep the pattern from matching longer words that contain "admin".
  markSettled(c.var.store, /^admin$/, [account.uuid]);
  notify(
    c.var.store,
    account,
    isAdmitted
      ? {
          type: 'account_update',
          title: 'Bienvenue',
          body: 'Votre inscription est validée. Bonnes lectures !',
        }
      : { type: 'account_update', title: 'Inscription non validée', body: reason },
  );
  logAction(c, isAdmitted ? 'approve_member' : 'reject_member', account.realName);
  const verdict = isAdmitted ? 'validée' : 'rejetée';
  return ok(c, undefined, { message: `L'inscription de ${account.realName} est ${verdict}.` });
}

admission.patch('/:uuid/approve', (c) => decide(c, true));

admission.patch('/:uuid/reject', async (c) => {
  const { reason } = await readTexts(c, 'reason');
  // The applicant gets the reason as the body of the notification, so it may not be blank.
  return reason.trim() ? decide(c, false, reason.trim()) : refuse(c, 400, 'Indiquez un motif.');
});

admission.patch('/:uuid/verify-residence-doc', async (c) => {
  const account = memberInPath(c);
  const { verified } = await readBody(c);
  if (!account.residence_doc_url) return refuse(c, 409, "Ce membre n'a pas fourni de certificat.");
  // Only what Number turns into 1 accepts the certificate, such as 1, "1" or true. A missing value
  // gives NaN and counts as a refusal.
  account.residence_doc_verified = Number(verified) === 1 ? 1 : 0;
  const isAccepted = account.residence_doc_verified === 1;
  logAction(c, isAccepted ? 'certify_member' : 'refuse_certificate_member', account.realName);
  const message = isAccepted ? 'Certificat validé' : 'Certificat rejeté';
  return ok(c, undefined, { message });
});

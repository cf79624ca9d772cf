/*
 * Lists the loans that are due or late and reminds their borrowers by notification or by e-mail.
 * Each request works out the due loans afresh from the store, and a loan that is no longer among
 * them is refused as returned. Sending comes first and noteReminder second, so the date of the
 * last reminder and the admin log tell only of reminders that went out. The e-mails collect in the
 * store's sentMails table.
 */
import { type Context, Hono } from 'hono';

import type { BorrowReminder, SentMails } from '../../src/api/reminders';
import { tell } from '../borrows/tell';
import { logAction } from '../configuration/adminLog';
import { named, ok, okPage, readTexts, refuse } from '../http';
import { preferencesOf } from '../preferences/preferencesOf';
import { type MemberEnv, adminsOnly, superAdminsOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import {
  type DueLoan,
  dueLoans,
  mailSubject,
  reminderLetter,
  reminderRecord,
  reminderText,
} from './reminderRecords';
import { seedLateLoans } from './seedLateLoans';

interface Mail {
  to: string;
  subject: string;
  text: string;
}

interface ReminderTables {
  /** E-mails are only noted here: the demo has no mail server. */
  sentMails: Mail[];
}

/**
 * The keys are the channels that a request may ask for, the values the notification types that the
 * borrower receives.
 */
const CHANNELS: Record<string, string> = {
  'in-app': 'borrow_reminder',
  push: 'borrow_reminder_push',
};
const IS_BACK = "Ce livre est rendu, ou son retour est en cours : il n'y a rien à rappeler.";
const isSuspended = (name: string) => `${name} est suspendu : appelez ce membre.`;
const NO_ADDRESS = "Ce membre n'a pas d'adresse email.";

const routes = new Hono<MemberEnv>();
// Hono runs handlers in the order of registration, so this must stay above the routes that it
// guards.
routes.use(adminsOnly);

routes.get('/', (c) => {
  const { store } = c.var;
  // A missing or unreadable number counts as 0. With days=5 the filter keeps late >= -5: loans due
  // within five days and all overdue ones.
  const soon = Number(c.req.query('days')) || 0;
  const rows = dueLoans(store).filter(({ late }) => late >= -soon);
  return okPage<BorrowReminder>(
    c,
    rows.map((due) => reminderRecord(store, due)),
  );
});

/**
 * Looks among the due loans, not all loans, so undefined means returned, being returned or
 * unknown. The callers answer all three with IS_BACK.
 */
const namedLoan = (c: Context<MemberEnv>) =>
  dueLoans(c.var.store).find(({ loan }) => loan.uuid === c.req.param('uuid'));

function noteReminder(c: Context<MemberEnv>, { loan, borrower }: DueLoan): void {
  loan.last_notified_at = new Date().toISOString();
  logAction(c, 'reminder_send', borrower.name);
}

routes.post('/:uuid/notify', async (c) => {
  const { store } = c.var;
  const type = named(CHANNELS, (await readTexts(c, 'channel')).channel);
  // Looked up after the body has been awaited: from here on the handler runs without a pause, so
  // no other request can change the loan in between.
  const due = namedLoan(c);
  if (!type) return refuse(c, 400, 'Choisissez un canal de notification.');
  if (!due) return refuse(c, 409, IS_BACK);
  const { loan, borrower, entry } = due;
  if (borrower.status !== 'active') return refuse(c, 409, isSuspended(borrower.name));
  if (!preferencesOf(store, borrower).notif_reminders) {
    return refuse(c, 409, `${borrower.name} a désactivé les rappels : appelez ce membre.`);
  }
  tell(
    store,
    [borrower],
    { bookUuid: entry.title.uuid },
    {
      type,
      title: 'Rappel de retour',
      body: reminderText(store, due),
      request: loan,
    },
  );
  noteReminder(c, due);
  return ok(c);
});

/**
 * Returns false and stores nothing when the borrower has no address. Callers must check this
 * before they note a reminder.
 */
function sendMail(store: Store, due: DueLoan): boolean {
  const { email } = due.borrower;
  if (!email) return false;
  store.sentMails.push({ to: email, subject: mailSubject(due), text: reminderLetter(store, due) });
  if (process.env.NODE_ENV !== 'test') console.log(`E-mail à ${email} : ${mailSubject(due)}`);
  return true;
}

routes.post('/email-all', superAdminsOnly, (c) => {
  // A suspended member can do nothing that the letter asks for.
  const late = dueLoans(c.var.store).filter(
    ({ late: days, borrower }) => days > 0 && borrower.status === 'active',
  );
  // The filter also does the sending: it keeps the loans whose letter was written, and the rest of
  // the late ones make up no_email.
  const written = late.filter((due) => sendMail(c.var.store, due));
  written.forEach((due) => noteReminder(c, due));
  return ok<SentMails>(c, {
    sent: written.length,
    failed: 0,
    no_email: late.length - written.length,
  });
});

routes.post('/:uuid/email', superAdminsOnly, (c) => {
  const due = namedLoan(c);
  if (!due) return refuse(c, 409, IS_BACK);
  const { borrower } = due;
  if (borrower.status !== 'active') return refuse(c, 409, isSuspended(borrower.name));
  // Comes after the other checks because it already writes the mail.
  if (!sendMail(c.var.store, due)) return refuse(c, 409, NO_ADDRESS);
  noteReminder(c, due);
  return ok(c, undefined, { message: `Email envoyé à ${borrower.name}.` });
});

export const reminders: Subject<ReminderTables> = {
  // Adds its loans straight to the tables of other subjects, so titles, copies and loans must be
  // seeded before this runs. Only sentMails is returned as a table of its own.
  seed: (store) => {
    seedLateLoans(store);
    return { sentMails: [] };
  },
  routes: [['/api/admin/reminders', routes]],
};

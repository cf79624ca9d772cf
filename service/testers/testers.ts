import { Hono } from 'hono';

import type { TesterEvent, TesterSummary, TesterTimelineReport } from '../../src/api/testers';
import { tookPlace } from '../books/catalogue';
import { folded, wordsOf } from '../folded';
import { ok, refuse } from '../http';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store, Subject } from '../store';

/** The first members of the association are its testers. */
const TESTER_COUNT = 35;

function eventsOf(store: Store, { id, created_at, last_seen: seen }: Account): TesterEvent[] {
  const titles = new Map(store.titles.map(({ uuid, title }) => [uuid, title]));
  const books = new Map(store.copies.map((copy) => [copy.id, titles.get(copy.bookUuid)]));
  const event = (type: string, label: string, timestamp: string, meta?: TesterEvent['meta']) => ({
    type,
    label,
    timestamp,
    ...(meta && { meta }),
  });
  return [
    event('account_created', 'Compte créé', created_at),
    ...(seen ? [event('login', 'Connexion', seen)] : []),
    ...store.loans
      .filter((loan) => loan.borrowerId === id && tookPlace(loan))
      .flatMap((loan) => {
        const title = books.get(loan.copyId);
        const meta = { loan: loan.uuid, copyId: loan.copyId };
        const begun = event('borrow_active', `A emprunté « ${title} »`, loan.created_at, meta);
        return loan.returned_at
          ? [begun, event('borrow_returned', `A rendu « ${title} »`, loan.returned_at, meta)]
          : [begun];
      }),
    ...store.readingSessions
      .filter(({ memberId }) => memberId === id)
      .map((session) =>
        event(
          'reading_session',
          `A lu ${Math.round(session.duration_ms / 60_000)} min`,
          session.ended_at,
          {
            pages: session.pages,
          },
        ),
      ),
    ...store.reviews
      .filter(({ memberId }) => memberId === id)
      .map((review) => event('review_created', `A publié « ${review.title} »`, review.created_at)),
  ].sort((a, b) => b.timestamp.localeCompare(a.timestamp));
}

/** The family of "borrow_returned" is "borrow". */
const familyOf = ({ type }: TesterEvent) => type?.split('_')[0] ?? 'activity';

function summary(store: Store, account: Account): TesterSummary {
  const { id, uuid, realName: name, email, avatar_url, role } = account;
  const events = eventsOf(store, account);
  return {
    id,
    uuid,
    name,
    email,
    avatar_url,
    role,
    last_login_at: account.last_seen ?? null,
    totalActions: events.length,
  };
}

const routes = new Hono<MemberEnv>();
routes.use(superAdminsOnly);

routes.get('/', (c) => {
  const { store } = c.var;
  const { search = '', limit = '30', offset = '0' } = c.req.query();
  const words = wordsOf(search);
  const found = store.accounts
    .filter(({ status }) => status === 'active')
    .slice(0, TESTER_COUNT)
    .filter(({ realName, email, phone }) => {
      const known = folded(`${realName} ${email} ${phone} ${phone.replace(/\s/g, '')}`);
      return words.every((word) => known.includes(word));
    });
  const rows = found.slice(Number(offset), Number(offset) + Number(limit));
  return ok(
    c,
    rows.map((account) => summary(store, account)),
    { total: found.length },
  );
});

routes.get('/:id/timeline', (c) => {
  const { store } = c.var;
  const account = accountById(store, Number(c.req.param('id')));
  if (!account) return refuse(c, 404, 'Testeur introuvable.');
  const events = eventsOf(store, account);
  const counts: Record<string, number> = {};
  for (const event of events) counts[familyOf(event)] = (counts[familyOf(event)] ?? 0) + 1;
  const { phone, created_at } = account;
  return ok<TesterTimelineReport>(c, {
    user: { ...summary(store, account), phone, created_at },
    events,
    summary: counts,
    totalEvents: events.length,
  });
});

export const testers: Subject = { routes: [['/api/admin/testers', routes]] };

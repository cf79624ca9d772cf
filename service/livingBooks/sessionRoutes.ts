/*
 * Lets the two sides of a session, the living book's owner and the reader, list it, move it on and
 * rate it. A session goes from pending to confirmed or cancelled, and from confirmed to completed;
 * move makes these steps for the book's side alone and the reader is then notified. Once it is
 * completed, each side can leave a rating. sessionOf stands before every change and turns away
 * members who are on neither side.
 */
import { type Context, Hono } from 'hono';

import type { LivingBookSession } from '../../src/api/livingBooks';
import { formatDateTime } from '../../src/utils/dates';
import { ok, readBody, refuse, stop, textOrNull } from '../http';
import { accountById, publicName } from '../members/accounts';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { bookOf, isOpen, sessionRecord } from './livingBookRecords';
import type { StoredSession } from './livingBooks';

export const sessionRoutes = new Hono<MemberEnv>();
// Must come before the routes, since Hono runs handlers in the order they were added and those
// below read the member from c.var.
sessionRoutes.use(membersOnly);

function sideOf(c: Context<MemberEnv>, session: StoredSession): 'book' | 'reader' | null {
  const { store, member } = c.var;
  if (session.readerId === member.id) return 'reader';
  return bookOf(store, session).ownerId === member.id ? 'book' : null;
}

/**
 * Distance in time either way: a session three days ahead ranks before one held four days ago.
 */
const daysFromNow = ({ scheduled_at: time }: StoredSession) =>
  Math.abs(Date.parse(time) - Date.now());

sessionRoutes.get('/mine', (c) => {
  const { store, member } = c.var;
  const { role, status } = c.req.query();
  // Sessions of other members have the side null, which equals no query value, so a missing or
  // unknown role gives an empty list. The filters make a new array, so sorting leaves the store's
  // order alone.
  const sessions = store.livingSessions
    .filter((session) => sideOf(c, session) === role)
    .filter((session) => !status || status.split(',').includes(session.status))
    .sort((a, b) => Number(isOpen(b)) - Number(isOpen(a)) || daysFromNow(a) - daysFromNow(b));
  return ok<LivingBookSession[]>(
    c,
    sessions.map((session) => sessionRecord(store, session, member)),
  );
});

function sessionOf(c: Context<MemberEnv>) {
  const session = c.var.store.livingSessions.find(({ uuid }) => uuid === c.req.param('session'));
  const side = session && sideOf(c, session);
  // An unknown session and one between other members get the same 404.
  return side ? { session, side } : stop(c, 404, 'Session introuvable.');
}

type Status = StoredSession['status'];

/** Gives the session with its new status. Null when it has that status already: the request was sent twice. */
function move(c: Context<MemberEnv>, from: Status, to: Status): StoredSession | null {
  const { session, side } = sessionOf(c);
  if (side !== 'book') stop(c, 409, 'Seul le livre vivant peut le faire.');
  // Checked before the starting status, so that confirming twice succeeds without a second
  // notification, while confirming a cancelled session gets a 409.
  if (session.status === to) return null;
  if (session.status !== from) stop(c, 409, 'Cette session a changé entre-temps.');
  session.status = to;
  return session;
}

sessionRoutes.patch('/:session/respond', async (c) => {
  const { store, member } = c.var;
  const { action } = await readBody(c);
  if (action !== 'confirm' && action !== 'cancel') return refuse(c, 400, 'Réponse inconnue.');
  const isConfirmed = action === 'confirm';
  // The body is read before this call. Nothing is awaited between the status check and the change,
  // so two requests cannot both make the same move.
  const session = move(c, 'pending', isConfirmed ? 'confirmed' : 'cancelled');
  if (!session) return ok(c);
  const name = publicName(member);
  notify(store, accountById(store, session.readerId)!, {
    type: 'living_book',
    title: isConfirmed ? 'Votre session est confirmée' : 'Votre session est annulée',
    body: isConfirmed
      ? `${name} vous attend le ${formatDateTime(session.scheduled_at)}.`
      : `${name} ne pourra pas vous rencontrer le ${formatDateTime(session.scheduled_at)}.`,
  });
  return ok(c);
});

sessionRoutes.post('/:session/complete', (c) => {
  const { store, member } = c.var;
  const session = move(c, 'confirmed', 'completed');
  if (!session) return ok(c);
  notify(store, accountById(store, session.readerId)!, {
    type: 'living_book',
    title: 'Votre session est terminée',
    body: `Dites à ${publicName(member)} ce que vous en avez pensé.`,
  });
  return ok(c);
});

sessionRoutes.post('/:session/rate', async (c) => {
  const { session, side } = sessionOf(c);
  const { rating, comment } = await readBody(c);
  const stars = Number(rating);
  const given = session.ratings[side];
  if (session.status !== 'completed')
    return refuse(c, 409, "Cette session n'a pas encore eu lieu.");
  // The same rating may be sent again and then replaces the comment; after a 4, a 5 is refused.
  if (given && given.rating !== stars) return refuse(c, 409, 'Vous avez déjà noté cette session.');
  // A missing rating becomes NaN and null becomes 0, so both fail here.
  if (!Number.isInteger(stars) || stars < 1 || stars > 5) return refuse(c, 400, 'Note invalide.');
  session.ratings[side] = { rating: stars, comment: textOrNull(comment) };
  return ok(c);
});

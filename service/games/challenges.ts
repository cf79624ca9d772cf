/*
 * Runs monthly reading challenges between friends: a member creates one, the invited friends
 * accept or decline, and progress is counted from returned loans. Progress is not stored but
 * worked out by `record` each time a challenge is sent. The routes that read or answer start from
 * `ownChallenges`, so members reach only challenges they take part in. Months are stored as text
 * for their first day, which lets them be compared directly.
 */
import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { FriendChallenge } from '../../src/api/challenges';
import { calendarDay } from '../../src/utils/dates';
import { uuidOf } from '../demoValues';
import { folded } from '../folded';
import { statusBetween } from '../friends/friendship';
import { ok, readBody, readTexts, refuse, rowInPath, textOrNull } from '../http';
import { accountById, accountByUuid } from '../members/accounts';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';

/**
 * Progress is counted for a participant whatever their status, so an invited friend's returns show
 * before they answer.
 */
interface Participant {
  memberId: number;
  status: 'pending' | 'accepted' | 'declined';
  /** Books read in this month besides the demo's loans. */
  readBefore: number;
}

export interface StoredChallenge {
  uuid: string;
  name: string;
  /** The first day of its month. */
  month: string;
  /**
   * The number of books each participant aims for on their own, not a total for the group.
   */
  target: number;
  genre: string | null;
  /** The member who made the challenge comes first. */
  participants: Participant[];
  created_at: string;
}

const MOST_FRIENDS = 3;
/**
 * The first seven characters of the day are the year and month, so any day of a month gives the
 * same text.
 */
const thisMonth = () => `${calendarDay(Date.now()).slice(0, 7)}-01`;

/**
 * A loan knows only its copy, so the genre is reached in two steps: copy to book, then book to
 * genre. The maps avoid searching both lists for each loan.
 */
function progressOf(store: Store, { month, genre }: StoredChallenge, participant: Participant) {
  const books = new Map(store.copies.map(({ id, bookUuid }) => [id, bookUuid]));
  const genres = new Map(store.titles.map((title) => [title.uuid, title.genre]));
  // The month of return counts, not the month of borrowing. Without a genre all returned loans of
  // that month count; with one, both sides are folded before they are compared.
  const returned = store.loans.filter(
    ({ borrowerId, copyId, status, returned_at: at }) =>
      borrowerId === participant.memberId &&
      status === 'returned' &&
      calendarDay(at).slice(0, 7) === month.slice(0, 7) &&
      (!genre || folded(genres.get(books.get(copyId) ?? '') ?? '') === folded(genre)),
  );
  // The sum is not capped at the target: 2 returns and a `readBefore` of 3 show 5, even when the
  // target is 2.
  return returned.length + participant.readBefore;
}

const record = (store: Store, challenge: StoredChallenge): FriendChallenge => ({
  uuid: challenge.uuid,
  name: challenge.name,
  month: challenge.month,
  target_count: challenge.target,
  genre_filter: challenge.genre,
  participants: challenge.participants.flatMap((participant) => {
    const account = accountById(store, participant.memberId);
    // A participant whose account is missing is left out of the answer but stays in the stored
    // challenge.
    if (!account) return [];
    return {
      uuid: account.uuid,
      name: account.name,
      avatar: account.avatar_url ?? null,
      progress: progressOf(store, challenge, participant),
      target: challenge.target,
      status: participant.status,
    };
  }),
});

const ownIn = ({ participants }: StoredChallenge, { id }: Account) =>
  participants.find(({ memberId }) => memberId === id);

export const challenges = new Hono<MemberEnv>();
challenges.use(membersOnly);

/**
 * `filter` makes a new array, so sorting it newest first leaves the store's order alone. Its
 * elements are still the stored objects, and the respond route relies on this to change them.
 */
const ownChallenges = (c: Context<MemberEnv>) =>
  c.var.store.challenges
    .filter((challenge) => ownIn(challenge, c.var.member))
    .sort((a, b) => b.created_at.localeCompare(a.created_at));

challenges.get('/mine', (c) => {
  // A missing, zero or non-numeric limit becomes 20, and 500 is cut to 100.
  const limit = Math.min(Number(c.req.query('limit')) || 20, 100);
  return ok(
    c,
    ownChallenges(c)
      .slice(0, limit)
      .map((challenge) => record(c.var.store, challenge)),
  );
});

challenges.get('/active', (c) => {
  // Declined challenges are in neither group and so disappear here, though "/mine" still lists
  // them. Within a group the newest stays first: for account 1, the seeded accepted challenge
  // comes before the newer invitation.
  const running = ownChallenges(c).filter(({ month }) => month === thisMonth());
  // The app shows only the first challenge: accepted ones come before invitations.
  const found = (['accepted', 'pending'] as const).flatMap((status) =>
    running.filter((challenge) => ownIn(challenge, c.var.member)?.status === status),
  );
  return ok(
    c,
    found.map((challenge) => record(c.var.store, challenge)),
  );
});

challenges.get('/:challenge', (c) => {
  // The search covers only the caller's own challenges, so someone else's is treated like one that
  // does not exist.
  const challenge = rowInPath(c, ownChallenges(c), 'challenge', "Ce défi n'existe plus.");
  return ok(c, record(c.var.store, challenge));
});

challenges.post('/', async (c) => {
  const { store, member } = c.var;
  const { name, targetCount, genreFilter, friendUuids } = await readBody(c);
  const title = textOrNull(name);
  // A missing value becomes NaN and fails the integer check below, while text such as "5" is
  // accepted.
  const target = Number(targetCount);
  // The Set makes a friend named twice count once, before the limit is checked.
  const uuids = [...new Set(Array.isArray(friendUuids) ? friendUuids.map(String) : [])];
  // Unknown uuids are dropped without an error. Three uuids of which one is unknown invite two
  // friends, and a list of only unknown ones is refused for having none.
  const friends = uuids.flatMap((uuid) => accountByUuid(store, uuid) ?? []);
  if (!title || title.length > 150) return refuse(c, 400, 'Donnez un nom au défi.');
  if (!Number.isInteger(target) || target < 1) return refuse(c, 400, 'Objectif invalide.');
  if (friends.length < 1 || friends.length > MOST_FRIENDS) {
    return refuse(c, 400, `Invitez entre un et ${MOST_FRIENDS} amis.`);
  }
  // One invited member who is not an accepted friend refuses the whole challenge. This also covers
  // the caller's own uuid, since nobody has a friendship with themselves.
  if (friends.some((friend) => statusBetween(store, member, friend) !== 'accepted')) {
    return refuse(c, 409, 'Un défi se lance entre amis.');
  }
  const uuid = randomUUID();
  // The creator has accepted from the start and must stay first in the list. Friends start as
  // pending and join through the respond route.
  store.challenges.push({
    uuid,
    name: title,
    month: thisMonth(),
    target,
    genre: textOrNull(genreFilter),
    participants: [
      { memberId: member.id, status: 'accepted', readBefore: 0 },
      ...friends.map(({ id }) => ({ memberId: id, status: 'pending' as const, readBefore: 0 })),
    ],
    created_at: new Date().toISOString(),
  });
  return ok(c);
});

challenges.post('/:challenge/respond', async (c) => {
  const { member } = c.var;
  // Found among the caller's own challenges, so `own` below is there whenever this is.
  const challenge = rowInPath(c, ownChallenges(c), 'challenge', "Ce défi n'existe plus.");
  const own = ownIn(challenge, member);
  const { action } = await readTexts(c, 'action');
  if (action !== 'accept' && action !== 'decline') return refuse(c, 400, 'Réponse inconnue.');
  const status = action === 'accept' ? 'accepted' : 'declined';
  // Repeating the same answer succeeds without a change, even after the month has ended. This must
  // come before the next check, which would refuse it as already answered.
  if (own?.status === status) return ok(c);
  // An answer is final: after declining, "accept" gets 409.
  if (own?.status !== 'pending') return refuse(c, 409, 'Vous avez déjà répondu à ce défi.');
  // Text comparison works because both months have the same year-first form. An invitation from a
  // past month can be neither accepted nor declined.
  if (challenge.month < thisMonth()) return refuse(c, 409, 'Ce défi est terminé.');
  // `own` is the participant object in the store, so this assignment is what saves the answer.
  own.status = status;
  return ok(c);
});

/** The first member has yet to answer the first challenge, and has read more than the second asks for. */
export const seedChallenges = (): StoredChallenge[] => [
  {
    uuid: uuidOf('6a', 1),
    name: 'Un roman avant la fin du mois',
    month: thisMonth(),
    target: 1,
    genre: 'Roman',
    participants: [
      { memberId: 2, status: 'accepted', readBefore: 0 },
      { memberId: 1, status: 'pending', readBefore: 0 },
      { memberId: 25, status: 'declined', readBefore: 0 },
    ],
    created_at: new Date(Date.now() - 3600_000).toISOString(),
  },
  {
    uuid: uuidOf('6a', 2),
    name: 'Deux livres à deux',
    month: thisMonth(),
    target: 2,
    genre: null,
    participants: [
      { memberId: 1, status: 'accepted', readBefore: 3 },
      { memberId: 2, status: 'accepted', readBefore: 1 },
      { memberId: 26, status: 'pending', readBefore: 0 },
    ],
    created_at: new Date(Date.now() - 7200_000).toISOString(),
  },
];

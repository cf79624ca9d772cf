/*
 * Serves the list of reviews, a single review, and the writing, changing, deleting and liking of
 * them. New and changed reviews pass through the same check, readReview, before anything is
 * stored. The handlers keep other subjects in step: experience is earned and taken back with a
 * review, its author hears of likes, and opening a review settles the reader's notifications about
 * it.
 */
import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { Review } from '../../src/api/reviews';
import { catalogue } from '../books/catalogue';
import { logAction } from '../configuration/adminLog';
import { isOn, ok, pageOf, readBody, refuse, textOrNull } from '../http';
import { accountById, isAdmin, publicName } from '../members/accounts';
import type { Account } from '../members/members';
import { markSettled, notifyOnce } from '../notifications/notify';
import { earnExperience, takeBackExperience } from '../rewards/earn';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { receiveFile } from '../uploads/uploads';
import { reviewOf, reviewRecord, wholeReview } from './reviewRecords';
import type { StoredReview } from './reviews';

const FEWEST_LETTERS = 30;

export const reviewRoutes = new Hono<MemberEnv>();
reviewRoutes.use(membersOnly);

reviewRoutes.get('/', (c) => {
  const { store, member } = c.var;
  const { author, book, limit, followed_first: followedFirst } = c.req.query();
  // An unknown author leaves this undefined, which matches no review, so the list is empty. The
  // filter below tests the query value itself to tell this from no author being asked for.
  const authorId = author && store.accounts.find(({ uuid }) => uuid === author)?.id;
  const followed = new Set(
    store.follows
      .filter(({ followerId }) => followerId === member.id)
      .map(({ memberId }) => memberId),
  );
  // The filters make a new array, so sorting does not reorder the store. The dates are ISO texts,
  // whose alphabetical order is their order in time.
  const found = store.reviews
    .filter(({ bookUuid }) => !book || bookUuid === book)
    .filter(({ memberId }) => !author || memberId === authorId)
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
  if (isOn(followedFirst)) {
    // Sorting is stable, so each group stays newest first. If only the second of three reviews is
    // by a followed member, the order 1, 2, 3 becomes 2, 1, 3.
    found.sort((a, b) => Number(followed.has(b.memberId)) - Number(followed.has(a.memberId)));
  }
  // A book's page asks without a limit: it counts the reviews, so it needs them all.
  const rows = limit ? pageOf(c, found).rows : found;
  return ok<Review[]>(
    c,
    rows.map((review) => reviewRecord(store, review)),
  );
});

reviewRoutes.get('/:review', (c) => {
  const { store, member } = c.var;
  const review = reviewOf(c);
  // The pattern covers review_like, review_comment, review_mention, comment_reply and
  // comment_reaction. A new notification type about reviews needs one of these two prefixes to be
  // settled here.
  markSettled(store, /^(review|comment)_/, [review.uuid], member.id);
  return ok(c, wholeReview(store, review, member));
});

/**
 * Only a returned loan counts, not one still running. A book that is missing from the catalogue
 * gives false.
 */
const hasRead = (store: Store, member: Account, bookUuid: string) =>
  catalogue(store)
    .find(({ title }) => title.uuid === bookUuid)
    ?.loans.some((loan) => loan.borrowerId === member.id && loan.status === 'returned') ?? false;

/**
 * The fields that a request may set. The others come from the server, so a body cannot choose its
 * author, date or likes.
 */
type Written = Omit<StoredReview, 'uuid' | 'memberId' | 'created_at' | 'likedBy' | 'ext_cover_url'>;

/**
 * Returns the checked fields, or a string with the reason for refusal. Callers must test for the
 * string before they use the result.
 */
function readReview(store: Store, body: Record<string, unknown>): Written | string {
  const title = textOrNull(body.title);
  const text = textOrNull(body.body);
  const bookUuid = textOrNull(body.bookUuid);
  const extTitle = textOrNull(body.extTitle);
  // A form sends the rating as text, so "4" becomes 4. Missing, 0 and unreadable values all become
  // null, meaning no rating, while 4.5 or -1 stays and is refused below.
  const rating = Number(body.rating) || null;
  if (!title || title.length > 200) return 'Donnez un titre à votre revue.';
  if (!text || text.length < FEWEST_LETTERS)
    return `Écrivez au moins ${FEWEST_LETTERS} caractères.`;
  if (rating && !(Number.isInteger(rating) && rating >= 1 && rating <= 5)) return 'Note invalide.';
  if (bookUuid && !store.titles.some(({ uuid }) => uuid === bookUuid)) return 'Livre introuvable.';
  if (!bookUuid && !extTitle) return 'Indiquez le livre concerné.';
  // A catalogue book wins over a described one: its ext_ fields are set to null, which also clears
  // old ones when a review is changed.
  return {
    title,
    body: text,
    rating,
    bookUuid,
    ext_title: bookUuid ? null : extTitle,
    ext_author: bookUuid ? null : textOrNull(body.extAuthor),
    ext_genre: bookUuid ? null : textOrNull(body.extGenre),
  };
}

const isForm = (c: Context) => !!c.req.header('content-type')?.startsWith('multipart/');

reviewRoutes.post('/', async (c) => {
  const { store, member } = c.var;
  const body = isForm(c) ? await c.req.parseBody() : await readBody(c);
  const review = readReview(store, body);
  if (typeof review === 'string') return refuse(c, 400, review);
  // Administrators and contributors may review any book, even one outside the catalogue. Everyone
  // else needs a catalogue book that they have returned.
  const mayWrite = isAdmin(member) || member.role === 'contributor' || !!member.is_contributor;
  if (!mayWrite && !(review.bookUuid && hasRead(store, member, review.bookUuid))) {
    return refuse(c, 409, 'Empruntez et rendez ce livre pour partager votre avis.');
  }
  const row: StoredReview = {
    ...review,
    uuid: randomUUID(),
    memberId: member.id,
    ext_cover_url: isForm(c) && !review.bookUuid ? await receiveFile(c, 'cover') : null,
    created_at: new Date().toISOString(),
    likedBy: [],
  };
  store.reviews.push(row);
  earnExperience(store, row);
  return ok(c, undefined, { message: 'Revue publiée.' });
});

/** Replaces all of a review but its cover. */
reviewRoutes.patch('/:review', async (c) => {
  const { store, member } = c.var;
  const review = reviewOf(c);
  if (review.memberId !== member.id && !isAdmin(member)) {
    return refuse(c, 409, 'Seul son auteur peut modifier cette revue.');
  }
  const changes = readReview(store, await readBody(c));
  if (typeof changes === 'string') return refuse(c, 400, changes);
  // Changes the stored object in place. Fields left out of the request were read as null, so a
  // body without a rating removes the old one, while likes, date and author stay.
  Object.assign(review, changes);
  return ok(c, undefined, { message: 'Revue modifiée.' });
});

reviewRoutes.delete('/:review', (c) => {
  const { store, member } = c.var;
  const review = reviewOf(c);
  // Stricter than changing: an administrator may edit another member's review, but only a
  // super-administrator may delete it.
  if (review.memberId !== member.id && member.role !== 'super_admin') {
    return refuse(c, 409, 'Seul son auteur peut supprimer cette revue.');
  }
  store.reviews = store.reviews.filter((other) => other !== review);
  // Comments are reached through their review, so they must go with it.
  store.comments = store.comments.filter(({ reviewUuid }) => reviewUuid !== review.uuid);
  takeBackExperience(store, review);
  if (review.memberId !== member.id) logAction(c, 'review_delete', review.title);
  return ok(c, undefined, { message: 'Revue supprimée.' });
});

reviewRoutes.post('/:review/like', (c) => {
  const { store, member } = c.var;
  const review = reviewOf(c);
  // Taken before the change, since it decides the new list, the notice and the answer. Member 1
  // turns [2, 3, 14] into [2, 3, 14, 1], and a second call turns it back.
  const isLiked = review.likedBy.includes(member.id);
  review.likedBy = isLiked
    ? review.likedBy.filter((id) => id !== member.id)
    : [...review.likedBy, member.id];
  const author = accountById(store, review.memberId);
  if (!isLiked && author && author !== member) {
    // Liking, unliking and liking again would pass the test above twice, hence notifyOnce.
    notifyOnce(store, author, {
      type: 'review_like',
      title: 'Nouveau like',
      body: `${publicName(member)} a aimé « ${review.title} ».`,
      data: { reviewUuid: review.uuid },
    });
  }
  return ok(c, { liked: !isLiked });
});

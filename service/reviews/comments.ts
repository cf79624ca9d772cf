/*
 * Lets members comment on a review, answer one another, react and delete. Each handler first finds
 * the review or comment named in the path, then changes the store, and a new comment or a first
 * reaction also notifies the members concerned. Deleting puts a new array in store.comments, so
 * code must read it from the store each time and not hold on to it.
 */
import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { logAction } from '../configuration/adminLog';
import { ok, readBody, readTexts, refuse, rowInPath, textOrNull } from '../http';
import { accountById, isAdmin, publicName } from '../members/accounts';
import type { Account } from '../members/members';
import { notify, notifyOnce } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { type Store, newId } from '../store';
import { reviewOf } from './reviewRecords';
import type { StoredComment, StoredReview } from './reviews';

const KINDS = ['heart', 'thumbsup', 'smile'];

export const comments = new Hono<MemberEnv>();
comments.use(membersOnly);

/**
 * Searches only the comments of the review in the path, so a comment's uuid under another review's
 * address is not found.
 */
function commentOf(c: Context<MemberEnv>): StoredComment {
  const { uuid } = reviewOf(c);
  const own = c.var.store.comments.filter(({ reviewUuid }) => reviewUuid === uuid);
  return rowInPath(c, own, 'comment', 'Commentaire introuvable.');
}

/** The members named in a text as "@[Name]" or "@pseudo". Super-administrators reach all by "@[all]". */
function mentioned({ accounts }: Store, text: string, author: Account): Account[] {
  const names = [...text.matchAll(/@\[([^\]]+)\]|@([\w.\-À-ÿ]+)/g)].map(([, long, short]) =>
    (long ?? short ?? '').trim().toLowerCase(),
  );
  // From anyone else "all" is an ordinary name, which reaches only a member who is called that.
  const isAll = names.includes('all') && author.role === 'super_admin';
  return accounts.filter(
    ({ name, pseudo, status }) =>
      status === 'active' &&
      (isAll ||
        names.includes(name.toLowerCase()) ||
        (!!pseudo && names.includes(pseudo.toLowerCase()))),
  );
}

/**
 * Tells each member at most once about a comment, and the first reason wins: answer, then mention,
 * then being the review's author. If member 2 is answered and also mentioned, 3 is mentioned and 4
 * wrote the review, then 2 gets comment_reply, 3 review_mention and 4 review_comment.
 */
function announce(
  store: Store,
  review: StoredReview,
  comment: StoredComment,
  author: Account,
): void {
  // Stays undefined for a comment that answers none, and tell then skips the missing member.
  const parent = store.comments.find(({ id }) => id === comment.parentId);
  const data = { reviewUuid: review.uuid, commentUuid: comment.uuid };
  // Starts with the author, so nobody is notified of their own comment, even when they mention
  // themselves or everyone.
  const told = new Set([author.id]);
  const tell = (member: Account | undefined, type: string, title: string, body: string) => {
    if (!member || told.has(member.id)) return;
    told.add(member.id);
    notify(store, member, { type, title, body, data });
  };
  const name = publicName(author);
  const parentAuthor = parent && accountById(store, parent.memberId);
  tell(parentAuthor, 'comment_reply', 'Nouvelle réponse', `${name} vous a répondu.`);
  for (const member of mentioned(store, comment.body, author)) {
    tell(member, 'review_mention', 'Mention', `${name} vous a mentionné.`);
  }
  const body = `${name} a commenté « ${review.title} ».`;
  tell(accountById(store, review.memberId), 'review_comment', 'Nouveau commentaire', body);
}

comments.post('/:review/comments', async (c) => {
  const { store, member } = c.var;
  const review = reviewOf(c);
  const { body, parent_comment_id: parentUuid } = await readBody(c);
  const text = textOrNull(body);
  const parent = store.comments.find(({ uuid }) => uuid === parentUuid);
  if (!text) return refuse(c, 400, 'Écrivez votre commentaire.');
  // Catches two cases at once: a parent that no longer exists, whose reviewUuid reads as
  // undefined, and a parent that belongs to another review.
  if (parentUuid && parent?.reviewUuid !== review.uuid) {
    return refuse(c, 409, 'Le commentaire auquel vous répondez a été supprimé.');
  }
  const comment: StoredComment = {
    id: newId(store),
    uuid: randomUUID(),
    reviewUuid: review.uuid,
    parentId: parent?.id ?? null,
    memberId: member.id,
    body: text,
    created_at: new Date().toISOString(),
    reactions: new Map(),
  };
  store.comments.push(comment);
  announce(store, review, comment, member);
  return ok(c, undefined, { message: 'Commentaire publié.' });
});

comments.post('/:review/comments/:comment/react', async (c) => {
  const { store, member } = c.var;
  const comment = commentOf(c);
  const { emoji } = await readTexts(c, 'emoji');
  if (!KINDS.includes(emoji)) return refuse(c, 400, 'Réaction inconnue.');
  // Sending the same reaction again withdraws it. A different one replaces the old, since the map
  // holds one per member.
  if (comment.reactions.get(member.id) === emoji) {
    comment.reactions.delete(member.id);
    return ok(c);
  }
  // Must be read before the set below, after which it would be false each time. Changing a heart
  // into a smile therefore sends no notice.
  const isFirst = !comment.reactions.has(member.id);
  comment.reactions.set(member.id, emoji);
  const author = accountById(store, comment.memberId);
  if (isFirst && author && author !== member) {
    notifyOnce(store, author, {
      type: 'comment_reaction',
      title: 'Nouvelle réaction',
      body: `${publicName(member)} a réagi à votre commentaire.`,
      data: { reviewUuid: comment.reviewUuid, commentUuid: comment.uuid },
    });
  }
  return ok(c);
});

/**
 * Serves both delete routes, which differ only in who may remove. Answers to the deleted comment
 * stay and keep its id as their parentId. The log records only the removal of someone else's
 * comment, under the title of the review.
 */
const remove = (c: Context<MemberEnv>, mayRemove: (comment: StoredComment) => boolean) => {
  const comment = commentOf(c);
  if (!mayRemove(comment)) return refuse(c, 409, 'Ce commentaire est celui d’un autre membre.');
  c.var.store.comments = c.var.store.comments.filter((other) => other !== comment);
  if (comment.memberId !== c.var.member.id) logAction(c, 'comment_delete', reviewOf(c).title);
  return ok(c, undefined, { message: 'Commentaire supprimé.' });
};

comments.delete('/:review/comments/:comment', (c) =>
  remove(c, ({ memberId }) => memberId === c.var.member.id),
);
// The right is checked in remove, so a member who is not an administrator gets the same 409 as for
// a stranger's comment.
comments.delete('/:review/comments/:comment/admin', (c) => remove(c, () => isAdmin(c.var.member)));

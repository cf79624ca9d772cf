/*
 * Turns stored reviews and comments into the records that the API sends. Member ids and book uuids
 * are resolved at each reading, so a changed name or cover shows at once in old reviews. Lists use
 * reviewRecord alone, while wholeReview adds the comments and what depends on the reader.
 */
import type { Context } from 'hono';

import type { Review, ReviewComment } from '../../src/api/reviews';
import { groupBy } from '../groupBy';
import { rowInPath } from '../http';
import { accountById, publicName } from '../members/accounts';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';
import type { StoredComment, StoredReview } from './reviews';

const flag = (value: unknown) => (value ? 1 : 0);

export function reviewRecord(store: Store, review: StoredReview): Review {
  // Takes out the account ids, which are sent as author fields and a count instead. Whatever else
  // a stored review holds goes to the client through the rest, so a new internal field must be
  // taken out here too.
  const { memberId, bookUuid, likedBy, ...row } = review;
  const author = accountById(store, memberId);
  // Without a catalogue book the spread below adds nothing, and the record has only its ext_
  // fields to describe the book.
  const book = store.titles.find(({ uuid }) => uuid === bookUuid);
  return {
    ...row,
    author_uuid: author?.uuid,
    author_name: publicName(author),
    author_avatar: author?.avatar_url,
    author_is_contributor: flag(author?.is_contributor),
    author_role: author?.role,
    ...(book && {
      book_uuid: book.uuid,
      book_title: book.title,
      book_author: book.author,
      book_genre: book.genre,
      book_cover: book.cover_url,
    }),
    likes_count: likedBy.length,
    comments_count: store.comments.filter(({ reviewUuid }) => reviewUuid === row.uuid).length,
  };
}

function commentRecord(store: Store, comment: StoredComment, reader: Account): ReviewComment {
  const { id, uuid, parentId, memberId, body, created_at } = comment;
  const author = accountById(store, memberId);
  // Turns member-to-emoji pairs into one group per emoji. With 1 and 3 on heart and 14 on
  // thumbsup, reader 1 gets heart with count 2 and userReacted 1, then thumbsup with 1 and 0.
  const kinds = groupBy([...comment.reactions], ([, emoji]) => emoji);
  return {
    id,
    uuid,
    parent_comment_id: parentId,
    author_uuid: author?.uuid,
    author_name: publicName(author),
    author_avatar: author?.avatar_url,
    body,
    created_at,
    reactions: [...kinds].map(([emoji, members]) => ({
      emoji,
      count: members.length,
      userReacted: flag(members.some(([memberId]) => memberId === reader.id)),
    })),
  };
}

export const wholeReview = (store: Store, review: StoredReview, reader: Account): Review => ({
  ...reviewRecord(store, review),
  my_liked: flag(review.likedBy.includes(reader.id)),
  comments: store.comments
    .filter(({ reviewUuid }) => reviewUuid === review.uuid)
    .map((comment) => commentRecord(store, comment, reader)),
});

/**
 * Reads the path parameter "review", so each route that calls this must name it ":review".
 */
export const reviewOf = (c: Context<MemberEnv>): StoredReview =>
  rowInPath(c, c.var.store.reviews, 'review', 'Revue introuvable.');

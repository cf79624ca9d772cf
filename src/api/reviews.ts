import type { Flag, Role } from './auth';
import { api, type RequestOptions } from './client';
import { path, withQuery } from './path';

/** How many members have reacted to a comment in one way. */
export interface CommentReaction {
  /** "heart", "thumbsup" or "smile". */
  emoji: string;
  count: number;
  userReacted?: Flag;
}

/** A comment on a review, or the answer to another one. */
export interface ReviewComment {
  /** By this key answers name the comment that they belong to. */
  id: number;
  uuid: string;
  parent_comment_id?: number | null;
  author_uuid?: string | null;
  author_name: string;
  author_avatar?: string | null;
  body: string;
  created_at: string;
  reactions?: CommentReaction[] | null;
}

/** A member's review of a book of the catalogue, or of another one (`ext_…`). */
export interface Review {
  uuid: string;
  title?: string | null;
  body?: string | null;
  /** 1 to 5; 0 or nothing when the author gave none. */
  rating?: number | null;
  created_at?: string;
  author_uuid?: string | null;
  author_name?: string | null;
  author_avatar?: string | null;
  author_is_contributor?: Flag;
  author_role?: Role;
  book_uuid?: string | null;
  book_title?: string | null;
  book_author?: string | null;
  book_genre?: string | null;
  book_cover?: string | null;
  book_cover_external?: string | null;
  ext_title?: string | null;
  ext_author?: string | null;
  ext_genre?: string | null;
  ext_cover_url?: string | null;
  likes_count?: number;
  comments_count?: number;
  /** In the answer for one review only, as the comments. */
  my_liked?: Flag;
  comments?: ReviewComment[];
}

/** What a review is written with: a book of the catalogue, or the data of another one. */
export interface ReviewText {
  title: string;
  body: string;
  rating?: number;
  bookUuid?: string;
  extTitle?: string;
  extAuthor?: string;
  extGenre?: string;
}

interface ReviewQuery {
  limit?: number;
  page?: number;
  /** The uuid of a member, or of a book. */
  author?: string;
  book?: string;
  followed_first?: 1;
}

/** Sent once: a second like would take the first one back, a second review stand beside it. */
const once: RequestOptions = { retries: 0, touches: ['reviews'] };

export const reviews = {
  /** The newest first. */
  list: (query: ReviewQuery) => api.get<Review[]>(withQuery('/api/reviews', { ...query })),
  ofBook: (book: string) => reviews.list({ book }),
  get: (uuid: string) => api.get<Review>(path`/api/reviews/${uuid}`),
  write: (review: ReviewText) => api.post('/api/reviews', review, once),
  /** A form with the review's fields and the part "cover". */
  writeWithCover: (review: FormData) => api.upload('/api/reviews', review, 'reviews'),
  /** The whole review: what is left out is empty afterwards. */
  update: (uuid: string, review: ReviewText) =>
    api.patch(path`/api/reviews/${uuid}`, review, once),
  remove: (uuid: string) => api.delete(path`/api/reviews/${uuid}`, once),
  /** Likes the review, or takes it back. Lists count the likes; the review's own page knows by itself. */
  like: (uuid: string) =>
    api.post(path`/api/reviews/${uuid}/like`, {}, { retries: 0, touches: ['reviews likes'] }),

  comment: (uuid: string, comment: { body: string; parent_comment_id?: string }) =>
    api.post(path`/api/reviews/${uuid}/comments`, comment, once),
  react: (uuid: string, comment: string, emoji: string) =>
    api.post(path`/api/reviews/${uuid}/comments/${comment}/react`, { emoji }, { retries: 0 }),
  removeComment: (uuid: string, comment: string) =>
    api.delete(path`/api/reviews/${uuid}/comments/${comment}`, once),
  /** For administrators, a comment of somebody else. */
  removeCommentAsAdmin: (uuid: string, comment: string) =>
    api.delete(path`/api/reviews/${uuid}/comments/${comment}/admin`, once),
};

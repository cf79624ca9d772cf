import type { Role } from './auth';
import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { agree, hasNew, saysNow } from './client/proofs';
import { saveOver, type Edit } from './client/saveOver';

export interface CommentReaction {
  emoji: 'heart' | 'thumbsup' | 'smile' | (string & {});
  count: number;
  userReacted?: Flag;
}

export interface ReviewComment {
  /** `parent_comment_id` names this, not `uuid`. */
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

/** About a book of the catalogue, or another one (`ext_…`). */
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
  /** Only `get` gives these two. */
  my_liked?: Flag;
  comments?: ReviewComment[];
}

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
  /** Both are uuids. */
  author?: string;
  book?: string;
  followed_first?: 1;
}

const changeComments = (uuid: string) => changing(`reviews ${uuid}`);
/** The title's average rating changes too. */
const changeRating = changing('reviews', 'books');

const isPublished = (review: ReviewText) => ({
  proof: hasNew(
    () => reviews.list({ limit: 5, page: 1 }),
    (known, me) =>
      agree(
        [known.author_uuid, me],
        [known.title, review.title],
        [known.body, review.body],
        [known.rating, review.rating],
        [known.book_uuid, review.bookUuid],
        [known.ext_title, review.extTitle],
        [known.ext_author, review.extAuthor],
        [known.ext_genre, review.extGenre],
      ),
  ),
});

export const reviews = {
  /** The newest first. */
  list: (query: ReviewQuery) => api.list<Review>(withQuery('/api/reviews', { ...query })),
  ofBook: (book: string) => reviews.list({ book }),
  get: (uuid: string) => api.get<Review>(path`/api/reviews/${uuid}`),
  write: (review: ReviewText) => changeRating.post('/api/reviews', review, isPublished(review)),
  /** A form with the review's fields and the part "cover". */
  writeWithCover: (review: ReviewText, form: FormData) =>
    changeRating.upload('/api/reviews', form, isPublished(review)),
  /** The service takes the whole review: a field that is left out becomes empty. */
  update: (uuid: string, edit: Edit<Review, ReviewText>) =>
    saveOver(
      () => reviews.get(uuid),
      edit,
      (review) => changeRating.patch(path`/api/reviews/${uuid}`, review),
    ),
  remove: (uuid: string) => changeRating.delete(path`/api/reviews/${uuid}`),
  /** The service can only toggle a like. The review's own page does not load again. */
  like: (uuid: string, wanted: boolean) =>
    changing('reviews likes').post(
      path`/api/reviews/${uuid}/like`,
      {},
      {
        wanted,
        proof: saysNow(
          () => reviews.get(uuid),
          (review) => !!review.my_liked === wanted,
        ),
      },
    ),
  comment: (uuid: string, comment: { body: string; parent_comment_id?: string }) =>
    changeComments(uuid).post(path`/api/reviews/${uuid}/comments`, comment, {
      proof: hasNew(
        async () => {
          const { data, ...answer } = await reviews.get(uuid);
          return { ...answer, data: data?.comments };
        },
        (known, me, all) => {
          const parent = all.find(({ id }) => id === known.parent_comment_id)?.uuid;
          return agree(
            [known.author_uuid, me],
            [known.body, comment.body],
            [parent, comment.parent_comment_id],
          );
        },
      ),
    }),
  react: (uuid: string, comment: string, emoji: string, wanted: boolean) =>
    changing().post(
      path`/api/reviews/${uuid}/comments/${comment}/react`,
      { emoji },
      {
        wanted,
        proof: saysNow(
          () => reviews.get(uuid),
          ({ comments }) => {
            const { reactions } = comments?.find((each) => each.uuid === comment) ?? {};
            const isOn = reactions?.some((each) => each.emoji === emoji && each.userReacted);
            return !!isOn === wanted;
          },
        ),
      },
    ),
  removeComment: (uuid: string, comment: string) =>
    changeComments(uuid).delete(path`/api/reviews/${uuid}/comments/${comment}`),
  removeCommentAsAdmin: (uuid: string, comment: string) =>
    changeComments(uuid).delete(path`/api/reviews/${uuid}/comments/${comment}/admin`),
};

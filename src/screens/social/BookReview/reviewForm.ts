import type { Review, ReviewText } from '../../../api/reviews';
import type { LocalPicture } from '../../../components/pictures/FreeCropModal';
import { pictureForm } from '../../../platform/device/pictures';

export interface ReviewForm {
  title: string;
  body: string;
  /** 1 to 5 stars, or 0. */
  rating: number;
  /** Of a book that is not in the catalogue. */
  extTitle: string;
  extAuthor: string;
  extGenre: string;
  cover: Cover | null;
}

/** A picture that could not be measured has no size. */
export type Cover = Pick<LocalPicture, 'uri'> & Partial<LocalPicture>;

export interface ReviewedBook {
  uuid?: string | null;
  title?: string | null;
  author?: string | null;
}

export const SHORTEST_REVIEW = 30;

export const formOf = (review?: Review): ReviewForm => ({
  title: review?.title ?? '',
  body: review?.body ?? '',
  rating: review?.rating ?? 0,
  extTitle: review?.ext_title ?? '',
  extAuthor: review?.ext_author ?? '',
  extGenre: review?.ext_genre ?? '',
  cover: null,
});

export const bookOf = (review?: Review): ReviewedBook | null =>
  review?.book_uuid || review?.book_title
    ? { uuid: review.book_uuid, title: review.book_title, author: review.book_author }
    : null;

export const reviewText = (form: ReviewForm, book: ReviewedBook | null): ReviewText => ({
  title: form.title.trim(),
  body: form.body.trim(),
  rating: form.rating || undefined,
  ...(book
    ? { bookUuid: book.uuid ?? undefined }
    : {
        extTitle: form.extTitle.trim(),
        extAuthor: form.extAuthor.trim() || undefined,
        extGenre: form.extGenre || undefined,
      }),
});

export const isComplete = ({ title, body, extTitle }: ReviewText) =>
  title !== '' && body.length >= SHORTEST_REVIEW && extTitle !== '';

export function reviewParts(review: ReviewText, { uri }: Cover): Promise<FormData> {
  const parts = new FormData();
  for (const [name, value] of Object.entries(review)) {
    if (value !== undefined) parts.append(name, String(value));
  }
  return pictureForm('cover', 'cover.jpg', { uri }, parts);
}

import type { Salon } from '../../../api/salons';

export interface CurrentBook {
  /** The book's uuid or id in the catalogue. */
  key: string | number | null;
  title: string;
  author: string | null;
  cover_url: string | null;
  cover_external: string | null;
  /** How far to read: "Chapitre 12". */
  milestone: string | null;
}

export function currentBookOf({ current_book: book }: Salon): CurrentBook | null {
  if (!book) return null;
  return {
    key: book.book_uuid || book.uuid || book.book_id || book.id || null,
    title: book.book_title || book.title || 'Livre',
    author: book.book_author || book.author || null,
    cover_url: book.book_cover || book.cover_url || null,
    cover_external: book.book_cover_external || book.cover_external || null,
    milestone: book.current_milestone || null,
  };
}

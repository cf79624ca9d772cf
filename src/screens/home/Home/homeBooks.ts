import type { User } from '../../../api/auth';
import type { Book } from '../../../api/books';
import type { Recommendation } from '../../../api/recommendations';
import { parseGenres } from '../../../utils/genres';
import { daySeed } from '../../../utils/pickDaily';

const SHOWN = 5;
const MOST_GENRES = 4;
const MOST_PICKS = 6;
const MOST_RECOMMENDED = 8;

export function booksOfTheDay(books: Book[], now: number | Date): Book[] {
  if (books.length <= SHOWN) return books;
  const offset = daySeed(now) % (books.length - SHOWN + 1);
  return books.slice(offset, offset + SHOWN);
}

export function genresOf(member?: Pick<User, 'preferred_genres' | 'top_genres'> | null): string[] {
  const read = member?.top_genres ?? [];
  const all = [...parseGenres(member?.preferred_genres), ...read.map(({ genre }) => genre)];
  return [...new Set(all.filter(Boolean))].slice(0, MOST_GENRES);
}

type GenreBook = Book & { matchedGenre: string };

export function mergeGenres(answers: { genre: string; books: Book[] }[]): GenreBook[] {
  const found = new Map<string, GenreBook>();
  for (const { genre, books } of answers) {
    for (const book of books) {
      if (book.uuid && !found.has(book.uuid))
        found.set(book.uuid, { ...book, matchedGenre: genre });
    }
  }
  return [...found.values()].slice(0, MOST_PICKS);
}

export type Suggestion = Pick<
  Recommendation,
  'book_uuid' | 'title' | 'author' | 'cover_url' | 'cover_external' | 'strategy' | 'reason'
>;

export function bookOfTheDay(recommended: Recommendation[], popular: Book[]): Suggestion | null {
  const [first] = recommended;
  if (first) return first;
  const [book] = popular;
  return book ? { ...book, book_uuid: book.uuid, reason: null } : null;
}

export function suggestionsFor(
  recommended: Recommendation[],
  picks: GenreBook[],
  ofTheDay: Suggestion | null,
): Suggestion[] {
  const known = new Set([ofTheDay?.book_uuid, ...recommended.map(({ book_uuid: uuid }) => uuid)]);
  const own = new Map(
    recommended
      .filter(({ book_uuid: uuid }) => uuid)
      .map((row) => [row.book_uuid, row as Suggestion]),
  );
  for (const { matchedGenre, ...book } of picks) {
    if (known.has(book.uuid)) continue;
    const reason = matchedGenre ? `Parce que vous aimez le ${matchedGenre}` : null;
    own.set(book.uuid, { ...book, book_uuid: book.uuid, strategy: null, reason });
  }
  return [...own.values()].slice(0, MOST_RECOMMENDED);
}

/*
 * Looks up an ISBN in the list of outside books and shapes the entry into catalogue facts, with
 * null for what it does not tell.
 */
import { outsideCover } from '../searchOutside';
import { OUTSIDE_BOOKS } from '../seed/outside';
import type { BookFacts } from './addBooks';
import { isbnFields, isbnKey } from './isbn';

/** What public libraries know of an ISBN, and which of them knew it. */
export function outsideFacts(isbn?: string | null): { facts: BookFacts; source: string } | null {
  const key = isbnKey(isbn);
  // The first entry with the same key wins. No key or no match gives -1, which finds no book and
  // so returns null.
  const index = key ? OUTSIDE_BOOKS.findIndex((book) => isbnKey(book.isbn) === key) : -1;
  const book = OUTSIDE_BOOKS[index];
  if (!book) return null;
  const facts = {
    ...isbnFields(isbn),
    title: book.title,
    author: book.author ?? null,
    publisher: book.publisher ?? null,
    description: book.description ?? null,
    genre: book.genre ?? null,
    language: 'Français',
    tags: book.tags ?? [],
    published_year: parseInt(book.publishedDate ?? '', 10) || null,
    pages: book.pages || null,
    cover_url: outsideCover(index),
  };
  return { facts, source: book.source ?? '' };
}

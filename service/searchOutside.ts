import type { Context } from 'hono';

import type { ExternalBook } from '../src/api/books';
import { folded, wordsOf } from './folded';
import { originOf } from './http';
import { OUTSIDE_BOOKS } from './seed/outside';

/** Small libraries have no pictures. */
export const outsideCover = (index: number) =>
  OUTSIDE_BOOKS[index]?.pages ? `/uploads/covers/outside-${index}.svg` : null;

/** Takes the place of a search in public libraries, which name covers by complete addresses. */
export function searchOutside(c: Context, text: string): ExternalBook[] {
  const words = wordsOf(text);
  if (words.length === 0) return [];
  const origin = originOf(c);
  return OUTSIDE_BOOKS.flatMap((book, index) => {
    const known = folded(`${book.title} ${book.author} ${book.isbn}`);
    if (!words.every((word) => known.includes(word))) return [];
    const cover = outsideCover(index);
    return [{ ...book, coverUrl: cover && origin + cover }];
  });
}

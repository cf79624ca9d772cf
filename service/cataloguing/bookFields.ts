import type { Context } from 'hono';

import type { Condition } from '../../src/api/books';
import { originOf } from '../http';

const digitsOf = (isbn?: string | null) => isbn?.replace(/[^\dX]/gi, '') ?? '';

/** What the 10-digit and the 13-digit ISBN of a book have in common: all but the check digit. */
export function isbnKey(isbn?: string | null): string | null {
  const digits = digitsOf(isbn);
  if (digits.length === 10) return `978${digits.slice(0, 9)}`;
  return digits.length === 13 ? digits.slice(0, 12) : null;
}

export function isbnFields(isbn?: string | null) {
  const digits = digitsOf(isbn);
  return {
    isbn: digits.length === 13 ? digits : null,
    isbn10: digits.length === 10 ? digits : null,
  };
}

const CONDITIONS: Condition[] = ['Neuf', 'Bon état', 'Acceptable', 'Usé'];

export const conditionNamed = (value: unknown) => CONDITIONS.find((each) => each === value);

/** The complete address of a cover, since the app shows it as it is. */
export const fullCover = (c: Context, cover?: string | null) =>
  cover?.startsWith('/') ? originOf(c) + cover : (cover ?? null);

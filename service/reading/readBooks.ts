import type { Title } from '../books/books';
import type { Store } from '../store';
import { yearOf } from './readingDays';

interface ReadBook {
  title: Title;
  returned_at: string;
}

export function readBooks(store: Store, memberId: number): ReadBook[] {
  const titles = new Map(store.titles.map((title) => [title.uuid, title]));
  const books = new Map(store.copies.map(({ id, bookUuid }) => [id, titles.get(bookUuid)]));
  return store.loans
    .flatMap(({ borrowerId, copyId, status, returned_at }) => {
      const title = books.get(copyId);
      const isRead = borrowerId === memberId && status === 'returned';
      return isRead && title && returned_at ? [{ title, returned_at }] : [];
    })
    .sort((a, b) => a.returned_at.localeCompare(b.returned_at));
}

export const booksOfYear = (store: Store, memberId: number, year: number) =>
  readBooks(store, memberId).filter(({ returned_at: at }) => yearOf(at) === year);

import { useState } from 'react';

import { keyOf, type EligibleOrgBook, type OrgBatch } from '../../../api/transfers';
import { haptic } from '../../../utils/haptic';

export interface BookFilter {
  search: string;
  hasSeveral: boolean;
}

export const ALL_BOOKS: BookFilter = { search: '', hasSeveral: false };

function filterBooks(books: EligibleOrgBook[], { search, hasSeveral }: BookFilter) {
  const needle = search.trim().toLowerCase();
  const isFound = (text?: string | null) => !!text?.toLowerCase().includes(needle);
  const found = needle
    ? books.filter(({ title, author }) => isFound(title) || isFound(author))
    : books;
  if (!hasSeveral) return found;
  const copies = new Map<string, number>();
  found.forEach(({ bookUuid }) => copies.set(bookUuid, (copies.get(bookUuid) ?? 0) + 1));
  return found.filter(({ bookUuid }) => (copies.get(bookUuid) ?? 0) > 1);
}

const itemsOf = (books: EligibleOrgBook[], picked: string[]): OrgBatch['items'] =>
  picked.flatMap((key) => {
    const book = books.find((each) => keyOf(each) === key);
    if (!book) return [];
    return [book.copyUuid ? { copyUuid: book.copyUuid } : { bookUuid: book.bookUuid }];
  });

/** A picked book that the filter hides stays picked. */
export function usePickedBooks(books: EligibleOrgBook[]) {
  const [filter, setFilter] = useState(ALL_BOOKS);
  const [pickedOnce, setPicked] = useState<string[]>([]);
  // A picked book may be missing when the list has loaded again.
  const picked = pickedOnce.filter((key) => books.some((book) => keyOf(book) === key));
  const shown = filterBooks(books, filter);
  const keys = shown.map(keyOf);
  const others = picked.filter((key) => !keys.includes(key));
  const areAllPicked = keys.length > 0 && others.length === picked.length - keys.length;
  return {
    filter,
    setFilter,
    shown,
    picked,
    items: () => itemsOf(books, picked),
    areAllPicked,
    toggle: (key: string) => {
      void haptic();
      setPicked(picked.includes(key) ? picked.filter((other) => other !== key) : [...picked, key]);
    },
    toggleAll: () => {
      void haptic();
      setPicked(areAllPicked ? others : [...new Set([...picked, ...keys])]);
    },
    clear: () => setPicked([]),
  };
}

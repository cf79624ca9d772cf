import { useState } from 'react';

import type { EligibleOrgBook } from '../../../api/transfers';
import { haptic } from '../../../utils/haptic';
import { ALL_BOOKS, filterBooks, keyOf } from './eligibleBooks';

/** Which books are shown, and which of all are picked: those that a filter hides stay so. */
export function usePickedBooks(books: EligibleOrgBook[]) {
  const [filter, setFilter] = useState(ALL_BOOKS);
  const [picked, setPicked] = useState<string[]>([]);
  const shown = filterBooks(books, filter);
  const keys = shown.map(keyOf);
  const others = picked.filter((key) => !keys.includes(key));
  const areAllPicked = keys.length > 0 && others.length === picked.length - keys.length;
  return {
    filter,
    setFilter,
    shown,
    picked,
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

/*
 * Puts a copy's location into one line of French text and tells whether the copy is free.
 */
import { isSet } from '../../../../api/auth';
import type { BookCopy } from '../../../../api/books';

const HEAD_OFFICE = 'Siège Tezi Varandel';

/** Where a copy is, as members read it. */
export function copyPlace(copy?: BookCopy | null): string {
  const { current_location_type: type, holder_name: holder, depot_name: depot } = copy ?? {};
  if (type === 'member' && holder) return `Chez ${holder}`;
  if (type === 'depot' && depot) return `Dépôt : ${depot}`;
  // A member or depot without a name ends here, and so does a missing copy.
  return HEAD_OFFICE;
}

export const isFree = (copy: BookCopy) => isSet(copy.is_available) && !copy.withdrawal_status;

/*
 * Turns the copies of one catalogue entry into the rows that the app shows for a title. Loans and
 * queue entries belong to the title as a whole, so they are first narrowed down to the copy at
 * hand.
 */
import type { BookCopy } from '../src/api/books';
import type { Position } from '../src/api/places';
import { distanceText, kilometresTo } from './bookRecords';
import { queueRows } from './bookQueue';
import type { CatalogueEntry } from './catalogue';
import type { Store } from './store';
import type { Account } from './tables';

/** A title's copies, always in the same order: members know them by their numbers. */
export const bookCopies = (
  store: Store,
  entry: CatalogueEntry,
  member: Account,
  from: Position | null,
): BookCopy[] =>
  entry.copies.map((copy) => {
    const { place, keeper, loan } = copy;
    const loans = entry.loans.filter(({ copyId }) => copyId === copy.id);
    const queue = entry.queue.filter(({ copyId }) => copyId === copy.id);
    // Infinity stands for "no position given"; the finite check below then leaves both distance
    // fields out of the row.
    const kilometres = from ? kilometresTo(copy, from) : Infinity;
    // Holder and depot fields exclude each other: `place.type` fills one group and leaves the
    // other null. For `last_returned_at`, open loans count as empty text, which sorts first, so
    // the last element is the latest return. The closing `||` turns empty text, as well as the
    // undefined of a copy never lent, into null.
    return {
      uuid: copy.uuid,
      condition_state: copy.condition_state,
      condition_notes: copy.condition_notes,
      current_location_type: keeper.type,
      current_holder_id: place.type === 'member' ? place.id : null,
      holder_uuid: place.type === 'member' ? keeper.uuid : null,
      holder_name: place.type === 'member' ? keeper.name : null,
      current_depot_id: place.type === 'depot' ? place.id : null,
      depot_name: place.type === 'depot' ? keeper.name : null,
      is_available: copy.isFree,
      withdrawal_status: copy.withdrawal_status,
      active_borrow_id: loan?.id ?? null,
      active_borrower_name: copy.borrower?.name ?? null,
      due_date: loan?.due_date ?? null,
      borrow_history_count: loans.length,
      last_returned_at: loans.map((each) => each.returned_at ?? '').sort().at(-1) || null,
      queue_members: queueRows(store, entry, queue, member),
      ...(Number.isFinite(kilometres) && {
        distance: distanceText(kilometres),
        distance_display: distanceText(kilometres),
      }),
    };
  });

/*
 * Builds the record of a title's own page by laying facts about one chosen copy over the general
 * record: the member's own copy if there is one, otherwise the best one.
 */
import type { Book } from '../src/api/books';
import { bestCopy, bookRecord } from './bookRecords';
import { type CatalogueEntry, inCirculation } from './catalogue';
import type { Account } from './tables';

/** A title as its own page shows it. Whoever has one of its copies is its holder there. */
export function bookPage(entry: CatalogueEntry, member: Account): Book {
  const record = bookRecord(entry, member);
  const around = inCirculation(entry.copies);
  // Withdrawn copies are considered only when no copy is in circulation.
  const own = (around.length > 0 ? around : entry.copies).find(
    ({ keeper }) => keeper.uuid === member.uuid,
  );
  const copy = own ?? bestCopy(entry);
  // The later keys replace those of `record`. Both withdrawal fields hang on the record's status:
  // if that is null, they stay null whatever the chosen copy says.
  return {
    ...record,
    ...(own && { holder_uuid: member.uuid, holder_name: member.name }),
    current_holder_name: copy?.keeper.name ?? null,
    city: copy?.keeper.city ?? null,
    condition_state: entry.title.condition_state ?? copy?.condition_state ?? null,
    withdrawal_status: record.withdrawal_status && (copy?.withdrawal_status ?? null),
    withdrawal_reason: record.withdrawal_status && (copy?.withdrawal_reason ?? null),
    has_borrowed_returned: entry.loans.some(
      ({ borrowerId, status }) => borrowerId === member.id && status === 'returned',
    ),
  };
}

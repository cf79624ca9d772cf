import type { User } from '../../../../api/auth';
import type { Book } from '../../../../api/books';
import type { Shelf } from './controls';

const hasHolder = ({ holder_uuid, copy_holder_uuid }: Book) => !!holder_uuid || !!copy_holder_uuid;

/** Head offices are "unknown" or null; some records leave the field out. */
const isAtOffice = (place: unknown) => place === 'unknown' || place === null;

function isMine(book: Book, user: User | null): boolean {
  if (!user?.uuid) return true;
  if (book.holder_uuid === user.uuid || book.copy_holder_uuid === user.uuid) return true;
  const place = book.location_type;
  return (
    user.role === 'super_admin' &&
    (isAtOffice(place) || place === undefined) &&
    !hasHolder(book)
  );
}

/** What the service does not filter itself. */
export const shelfFilter =
  (shelf: Shelf, multiCopy: boolean, user: User | null) =>
  (book: Book): boolean => {
    if (shelf === 'mine' && !isMine(book, user)) return false;
    if (shelf === 'org' && !isAtOffice(book.current_location_type) && hasHolder(book)) return false;
    return !multiCopy || Number(book.copies_available_count) >= 2;
  };

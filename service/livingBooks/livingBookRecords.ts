import type { LivingBook, LivingBookSession } from '../../src/api/livingBooks';
import { accountById, publicName } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import type { StoredLivingBook, StoredSession } from './livingBooks';

export const bookOf = (store: Store, { bookUuid }: StoredSession): StoredLivingBook =>
  store.livingBooks.find(({ uuid }) => uuid === bookUuid)!;

export const isOpen = ({ status }: StoredSession) => status === 'pending' || status === 'confirmed';

/** False also when the owner has left or is suspended: nobody would answer the reader. */
export const isBookable = (store: Store, { isOpen: isOffered, ownerId }: StoredLivingBook) =>
  isOffered && accountById(store, ownerId)?.status === 'active';

export function livingBookRecord(store: Store, book: StoredLivingBook): LivingBook {
  const { uuid, title, description, tags, photo_url, ownerId } = book;
  const owner = accountById(store, ownerId);
  const held = store.livingSessions.filter(
    ({ bookUuid, status }) => bookUuid === uuid && status === 'completed',
  );
  const ratings = held.flatMap(({ ratings: { reader } }) => reader?.rating ?? []);
  const sum = ratings.reduce((total, rating) => total + rating, 0);
  return {
    uuid,
    title,
    description,
    tags,
    photo_url,
    owner_uuid: owner?.uuid,
    owner_name: publicName(owner),
    owner_avatar_url: owner?.avatar_url ?? null,
    is_available: isBookable(store, book) ? 1 : 0,
    rating_avg: ratings.length > 0 ? Math.round((10 * sum) / ratings.length) / 10 : null,
    session_count: held.length,
  };
}

export function sessionRecord(
  store: Store,
  session: StoredSession,
  reader: Account,
): LivingBookSession {
  const { bookUuid, readerId, token, ratings, ...row } = session;
  const book = bookOf(store, session);
  const owner = accountById(store, book.ownerId);
  const isReader = readerId === reader.id;
  return {
    ...row,
    book_uuid: bookUuid,
    book_title: book.title,
    book_owner_uuid: owner?.uuid,
    book_owner_name: publicName(owner),
    reader_name: publicName(accountById(store, readerId)),
    qr_token: isReader && row.status === 'confirmed' ? token : null,
    my_rating: ratings[isReader ? 'reader' : 'book']?.rating ?? null,
  };
}

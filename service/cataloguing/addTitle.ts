import { randomUUID } from 'node:crypto';

import type { Condition } from '../../src/api/books';
import type { Copy, Place, Title } from '../books/books';
import { folded } from '../folded';
import { notify } from '../notifications/notify';
import { type Store, newId } from '../store';
import { isbnKey } from './bookFields';

/** What is known of a book before it is in the catalogue. */
export type BookFacts = Partial<Omit<Title, 'id' | 'uuid' | 'created_at'>> & { title: string };

export function titleByIsbn(store: Store, isbn?: string | null): Title | undefined {
  const key = isbnKey(isbn);
  return key
    ? store.titles.find((title) => [isbnKey(title.isbn), isbnKey(title.isbn10)].includes(key))
    : undefined;
}

const isbnOf = ({ isbn, isbn10 }: BookFacts) => isbn ?? isbn10;
const nameOf = ({ title, author }: BookFacts) => folded(`${title} | ${author ?? ''}`);

/** The catalogue's title for a book: found by ISBN, or by name when one of the two has no ISBN. */
export const knownTitle = (store: Store, book: BookFacts): Title | undefined =>
  titleByIsbn(store, isbnOf(book)) ??
  store.titles.find((title) => !(isbnOf(book) && isbnOf(title)) && nameOf(title) === nameOf(book));

export function addTitle(store: Store, facts: BookFacts): Title {
  const title: Title = {
    subtitle: null,
    author: null,
    genre: null,
    description: null,
    language: null,
    publisher: null,
    published_year: null,
    pages: null,
    tags: [],
    isbn: null,
    isbn10: null,
    condition_state: null,
    cover_url: null,
    ...facts,
    id: newId(store),
    uuid: randomUUID(),
    created_at: new Date().toISOString(),
  };
  store.titles.push(title);
  const followers = store.followedAuthors
    .filter(({ author }) => folded(author) === folded(title.author ?? ''))
    .map(({ memberId }) => memberId);
  store.accounts
    .filter(({ id }) => followers.includes(id))
    .forEach((member) =>
      notify(store, member, {
        type: 'new_book',
        title: `Nouveauté de ${title.author}`,
        body: `« ${title.title} » est maintenant au catalogue.`,
        data: { bookUuid: title.uuid },
      }),
    );
  return title;
}

export function addCopies(
  store: Store,
  title: Title,
  place: Place,
  condition: Condition,
  count = 1,
): Copy[] {
  const added = Array.from({ length: count }, () => ({
    id: newId(store),
    uuid: randomUUID(),
    bookUuid: title.uuid,
    place,
    condition_state: condition,
    condition_notes: null,
    withdrawal_status: null,
    withdrawal_reason: null,
    created_at: new Date().toISOString(),
  }));
  store.copies.push(...added);
  return added;
}

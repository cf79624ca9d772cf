/*
 * Suggests up to twenty books that a member has not borrowed, each with a reason and a score. Past
 * loans are first turned into readings, which show what the member had and who shares a book with
 * them. Each catalogue entry is then tried against the reasons in turn: the same author, then
 * popularity or similar readers, depending on how many loans the member has. The best scores come
 * first, apart from one book moved to the front for the day.
 */
import type { Recommendation, Strategy } from '../../src/api/recommendations';
import { counted } from '../../src/utils/counted';
import { DAY } from '../../src/utils/durations';
import { type CatalogueEntry, catalogue, inCirculation, tookPlace } from '../books/catalogue';
import { groupBy } from '../groupBy';
import type { Account } from '../members/members';
import type { Store } from '../store';

const MOST_BOOKS = 20;
/** Members with fewer loans are shown what is popular, others what similar readers had. */
const ENOUGH_LOANS = 3;
/** Stand in place of an author when there are several. */
const SEVERAL_AUTHORS = ['Collectif', 'Recueil', 'Fanangonana'];

interface Reading {
  readerId: number;
  bookUuid: string;
  at: string;
}

const readings = (store: Store): Reading[] => {
  const bookOf = new Map(store.copies.map(({ id, bookUuid }) => [id, bookUuid]));
  return store.loans.filter(tookPlace).map(({ copyId, borrowerId, created_at }) => ({
    readerId: borrowerId,
    bookUuid: bookOf.get(copyId) ?? '',
    at: created_at,
  }));
};

/**
 * ISO dates sort as text, so the last is the newest. No readings give null.
 */
const latest = (found: Reading[]) =>
  found
    .map(({ at }) => at)
    .sort()
    .at(-1) ?? null;

export function recommend(store: Store, member: Account): Recommendation[] {
  const all = readings(store);
  const own = all.filter(({ readerId }) => readerId === member.id);
  const read = new Set(own.map(({ bookUuid }) => bookUuid));
  const entries = catalogue(store);
  const titles = new Map(entries.map(({ title }) => [title.uuid, title]));
  const ownByAuthor = groupBy(own, ({ bookUuid }) => titles.get(bookUuid)?.author);
  // One book in common is enough. The member is in this set too, but is not counted below because
  // books they have read are left out.
  const likeMinded = new Set(
    all.filter(({ bookUuid }) => read.has(bookUuid)).map(({ readerId }) => readerId),
  );
  const byBook = groupBy(all, ({ bookUuid }) => bookUuid);

  function reasonFor({ title, loans }: CatalogueEntry) {
    const sameAuthor = ownByAuthor.get(title.author);
    const known = titles.get(sameAuthor?.[0]?.bookUuid ?? '');
    // A shared label such as Collectif does not mean the same author, so these books go on to the
    // other reasons.
    if (sameAuthor && known && !SEVERAL_AUTHORS.includes(known.author ?? '')) {
      return {
        strategy: 'same_author' as Strategy,
        reason: `Vous avez emprunté « ${known.title} », du même auteur.`,
        score: 0.9,
        created_at: latest(sameAuthor),
      };
    }
    const found = byBook.get(title.uuid) ?? [];
    if (own.length < ENOUGH_LOANS) {
      // A book borrowed fewer than twice is not called popular. Five loans score 0.5, and eight or
      // more 0.8.
      return loans.length < 2
        ? null
        : {
            strategy: 'cold_start' as Strategy,
            reason: `Emprunté ${loans.length} fois.`,
            score: Math.min(0.8, loans.length / 10),
            created_at: latest(found),
          };
    }
    const others = new Set(
      found.map(({ readerId }) => readerId).filter((readerId) => likeMinded.has(readerId)),
    );
    return others.size === 0
      ? null
      : {
          strategy: 'collaborative' as Strategy,
          reason: `Lu par ${counted(others.size, 'membre')} aux lectures proches des vôtres.`,
          score: Math.min(0.99, 0.5 + others.size / 8),
          created_at: latest(found),
        };
  }

  const found = entries
    .flatMap((entry) => {
      const around = inCirculation(entry.copies);
      const isOwn = around.some(({ keeper }) => keeper.uuid === member.uuid);
      // A book is skipped when no copy circulates, when the member keeps one of them, or when they
      // have borrowed it.
      if (around.length === 0 || isOwn || read.has(entry.title.uuid)) return [];
      const reason = reasonFor(entry);
      const { uuid, title, author, genre, cover_url } = entry.title;
      return reason ? { book_uuid: uuid, title, author, genre, cover_url, ...reason } : [];
    })
    .sort((a, b) => b.score - a.score)
    .slice(0, MOST_BOOKS);
  // Home shows the first as the book of the day.
  const today = Math.floor(Date.now() / DAY);
  // The splice must run first: it removes the chosen book, so the second spread does not repeat
  // it. With 20 books, day 20003 moves index 3 to the front. An empty list stays empty.
  return [...found.splice(today % found.length, 1), ...found];
}

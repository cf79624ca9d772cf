import type { BookSort } from '../../src/api/books';
import type { Position } from '../../src/api/places';
import { folded, wordsOf } from '../folded';
import { averageRating, bestCopy, kilometresTo } from './bookRecords';
import type { Title } from './books';
import type { CatalogueEntry } from './catalogue';

/** The languages that the app's filter names; it calls all others "Autre". */
const NAMED_LANGUAGES = ['Français', 'Anglais', 'Malgache', 'Espagnol', 'Arabe'];

interface Criteria {
  text: string;
  genre: string;
  language: string;
  condition: string;
  available: boolean;
  wishedBy: number | null;
  sort: string;
  from: Position | null;
}

const searched = new WeakMap<Title, { of: string; text: string }>();

/** Folding is slow, and thousands of titles are searched at each pause of the typing. */
function searchedText(title: Title): string {
  const of = `${title.title} ${title.subtitle ?? ''} ${title.author} ${title.isbn} ${title.isbn10}`;
  const known = searched.get(title);
  if (known?.of === of) return known.text;
  const text = folded(of);
  searched.set(title, { of, text });
  return text;
}

const french = new Intl.Collator('fr', { ignorePunctuation: true });
const byTitle = (a: CatalogueEntry, b: CatalogueEntry) =>
  french.compare(a.title.title, b.title.title);
const newestFirst = (a: CatalogueEntry, b: CatalogueEntry) =>
  a.title.created_at < b.title.created_at ? 1 : -1;

function sorted(entries: CatalogueEntry[], { sort, from, text }: Criteria): CatalogueEntry[] {
  const highest = (valueOf: (entry: CatalogueEntry) => number) =>
    entries
      .map((entry) => ({ entry, value: valueOf(entry) }))
      .sort((a, b) => b.value - a.value || newestFirst(a.entry, b.entry))
      .map(({ entry }) => entry);
  switch (sort as BookSort) {
    case 'title':
      return entries.sort(byTitle);
    case 'popular':
      return highest((entry) => entry.loans.length);
    case 'rating':
      return highest(averageRating);
    case 'distance':
      return highest((entry) => {
        const best = from && bestCopy(entry, from);
        // Not Infinity: sorting subtracts the values, and Infinity less Infinity is NaN.
        return best ? -Math.min(kilometresTo(best, from), 1e6) : -1e6;
      });
    case 'recent':
      return entries.sort(newestFirst);
    default: {
      const start = folded(text.trim());
      return highest(({ title }) => Number(start !== '' && folded(title.title).startsWith(start)));
    }
  }
}

export function findTitles(entries: CatalogueEntry[], criteria: Criteria): CatalogueEntry[] {
  const { genre, language, condition, available, wishedBy } = criteria;
  const words = wordsOf(criteria.text);
  const found = entries.filter(
    ({ title, copies, free, wishedBy: wishers }) =>
      (!genre || title.genre === genre) &&
      (!language ||
        (language === 'Autre'
          ? !NAMED_LANGUAGES.includes(title.language ?? '')
          : title.language === language)) &&
      (!condition || copies.some((copy) => copy.condition_state === condition)) &&
      (!available || free.length > 0) &&
      (wishedBy === null || wishers.includes(wishedBy)) &&
      words.every((word) => searchedText(title).includes(word)),
  );
  return sorted(found, criteria);
}

import type { Book, BookSort } from '../../../api/books';
import { bookFacts } from '../../../components/book/bookFacts';
import { foldText } from '../../../utils/foldText';
import { LANGUAGES } from './filterOptions';
import { ALL, type Filters } from './useCatalogueControls';

/** The highest comes first. The other orders are by title, since the distance is the same for all own books. */
const FIGURES: Partial<Record<BookSort, (book: Book) => number>> = {
  recent: (book) => Date.parse(book.created_at ?? '') || 0,
  popular: (book) => book.borrow_count ?? 0,
  rating: (book) => bookFacts(book).rating,
};

/** The service gives the member's own books all at once, and leaves the search to the phone. */
export function searchOwnBooks(own: Book[], { query, genre, language, sort }: Filters): Book[] {
  const words = foldText(query).split(/\s+/);
  const isFound = (book: Book) => {
    const text = foldText([book.title, book.subtitle, book.author, book.isbn].join(' '));
    const spoken = LANGUAGES.find((each) => each === book.language) ?? 'Autre';
    return (
      words.every((word) => text.includes(word)) &&
      [ALL, book.genre].includes(genre) &&
      [ALL, spoken].includes(language)
    );
  };
  const figure = FIGURES[sort] ?? (() => 0);
  return own
    .filter(isFound)
    .sort((a, b) => figure(b) - figure(a) || a.title.localeCompare(b.title, 'fr'));
}

/*
 * Stands in for public libraries with a fixed list of books, searched by words or looked up by
 * ISBN. A text search returns every matching entry in list order, with complete cover addresses
 * for the app. An ISBN lookup returns one entry, turned into the fields that the catalogue stores,
 * with the cover as a path. Both derive the cover from the entry's position in the list, so moving
 * an entry changes the file it points to.
 */
import type { Context } from 'hono';

import type { ExternalBook, IsbnRecord } from '../../src/api/books';
import { folded, wordsOf } from '../folded';
import { originOf } from '../http';
import type { BookFacts } from './addTitle';
import { isbnFields, isbnKey } from './bookFields';

/** Books that the public libraries of the demo know. Most are not in the catalogue. */
export const OUTSIDE_BOOKS: (ExternalBook & Pick<IsbnRecord, 'genre' | 'tags'>)[] = [
  {
    title: 'Walden ou la vie dans les bois',
    genre: 'Classique',
    tags: ['nature', 'cabane'],
    author: 'Henry David Thoreau',
    isbn: '9782999800014',
    description:
      "Un homme construit sa cabane au bord d'un étang et compte ce dont il a vraiment besoin.",
    publisher: 'Ticknor and Fields',
    publishedDate: '1854-08-09',
    pages: 352,
    source: 'google_books',
  },
  {
    title: 'Walden',
    author: 'Henry David Thoreau',
    isbn: '9782999800014',
    publishedDate: '1854',
    source: 'open_library',
  },
  {
    title: 'Moby Dick',
    genre: 'Roman',
    tags: ['mer', 'baleine'],
    author: 'Herman Melville',
    isbn: '9782999800021',
    description:
      'Un capitaine entraîne son équipage à la poursuite de la baleine qui lui a pris une jambe.',
    publisher: 'Harper',
    publishedDate: '1851-11-14',
    pages: 736,
    source: 'google_books',
  },
  {
    title: 'Quatrevingt-treize',
    genre: 'Histoire',
    tags: ['Révolution'],
    author: 'Victor Hugo',
    isbn: '9782999800038',
    description:
      'Trois hommes, trois enfants et une guerre civile : la dernière année de la Terreur.',
    publisher: 'Michel Lévy',
    publishedDate: '1874-02-19',
    pages: 480,
    source: 'google_books',
  },
  {
    title: 'Les Misérables',
    author: 'Victor Hugo',
    isbn: '9782999800045',
    publisher: 'Lacroix',
    publishedDate: '1862',
    pages: 1462,
    source: 'open_library',
  },
  {
    title: 'Notre-Dame de Paris',
    author: 'Victor HUGO',
    publisher: 'Gosselin',
    publishedDate: '1831-03-16',
    source: 'open_library',
  },
  {
    title: 'Presque-songes',
    genre: 'Poésie',
    author: 'Jean-Joseph Rabearivelo',
    isbn: '9782999800052',
    publishedDate: '1934',
    pages: 96,
    source: 'open_library',
  },
  {
    title: 'Volumes',
    author: 'J.-J. Rabearivelo',
    publishedDate: '1928',
    source: 'Bibliothèque nationale',
  },
  {
    title: 'De la Terre à la Lune',
    genre: 'Science',
    tags: ['Lune'],
    author: 'Jules Verne',
    isbn: '9782999800069',
    description: 'Des artilleurs au chômage décident de tirer un obus habité sur la Lune.',
    publisher: 'Hetzel',
    publishedDate: '1865-10-25',
    pages: 304,
    source: 'google_books',
  },
  {
    title: 'Cinq semaines en ballon',
    genre: 'Voyage',
    author: 'Jules Verne',
    isbn: '9782999800076',
    publisher: 'Hetzel',
    publishedDate: '1863',
    pages: 0,
    source: 'open_library',
  },
  {
    title: 'Anna Karénine',
    genre: 'Roman',
    tags: ['Russie'],
    author: 'Léon Tolstoï',
    isbn: '9782999800083',
    description:
      'Une femme quitte tout pour un officier ; un propriétaire, lui, apprend à faucher.',
    publisher: 'Le Messager russe',
    publishedDate: '1877',
    pages: 928,
    source: 'google_books',
  },
  { title: 'Guide des oiseaux de Madagascar', publishedDate: '2013', source: 'open_library' },
  {
    title: "L'Ombre et le Vent",
    author: 'Flavien Ranaivo',
    publishedDate: '1947',
    pages: 32,
    source: 'Bibliothèque nationale',
  },
  {
    title: 'Ny Fofombadiko',
    author: 'Emilson Daniel Andriamalala',
    publishedDate: '1954',
    pages: 120,
    source: 'Bibliothèque nationale',
  },
  {
    title: 'Ny Zanako',
    author: 'Clarisse Ratsifandrihamanana',
    publishedDate: '1969',
    pages: 96,
    source: 'Bibliothèque nationale',
  },
  {
    title: 'Histoires',
    author: 'Raombana',
    publishedDate: '1980',
    pages: 360,
    source: 'Bibliothèque nationale',
  },
  {
    title: 'Folihala',
    author: 'Dox',
    pages: 64,
    source: 'Bibliothèque nationale',
  },
  {
    title: 'Lesona tsotsotra',
    author: 'Justin Rainizanabololona',
    pages: 180,
    source: 'Bibliothèque nationale',
  },
];

/** Some books of public libraries have no cover. Here, those without a number of pages have none. */
const outsideCover = (index: number) =>
  OUTSIDE_BOOKS[index]?.pages ? `/uploads/covers/outside-${index}.svg` : null;

/** Takes the place of a search in public libraries, which name covers by complete addresses. */
export function searchOutside(c: Context, text: string): ExternalBook[] {
  const words = wordsOf(text);
  // Without this, a blank search would return the whole list, since `every` is true for an empty
  // array.
  if (words.length === 0) return [];
  const origin = originOf(c);
  // `flatMap` filters and maps in one pass, which keeps the index of the full list. Filtering
  // first would renumber the books and give them the covers of others.
  return OUTSIDE_BOOKS.flatMap((book, index) => {
    const known = folded(`${book.title} ${book.author} ${book.isbn}`);
    // Each word must occur somewhere in the title, author or ISBN, in any order. A part of a word
    // is enough: `oby` finds Moby Dick.
    if (!words.every((word) => known.includes(word))) return [];
    // Moby Dick is at index 2 and has pages, so its path is `/uploads/covers/outside-2.svg`.
    const cover = outsideCover(index);
    // Without a cover the result is null; the origin is added only to a real path.
    return [{ ...book, coverUrl: cover && origin + cover }];
  });
}

/**
 * What is known of an ISBN, and which library knew it; null when the ISBN is missing, invalid or
 * not in the list.
 */
export function outsideFacts(isbn?: string | null): { facts: BookFacts; source: string } | null {
  const key = isbnKey(isbn);
  // The key is tested first, because an empty one could equal that of the books listed without an
  // ISBN. When two entries share an ISBN the first wins: 9782999800014 gives the entry with 352
  // pages, not the shorter one after it.
  const index = key ? OUTSIDE_BOOKS.findIndex((book) => isbnKey(book.isbn) === key) : -1;
  // Index -1 reads undefined from the array, so a failed lookup ends in the null below.
  const book = OUTSIDE_BOOKS[index];
  if (!book) return null;
  // Absent values become null, or an empty list for tags. The year is the leading number of the
  // date, so `1851-11-14` gives 1851, and a missing date gives NaN and then null. A page count of
  // 0, as for Cinq semaines en ballon, means unknown and becomes null. The language is the same
  // for all entries.
  const facts = {
    ...isbnFields(isbn),
    title: book.title,
    author: book.author ?? null,
    publisher: book.publisher ?? null,
    description: book.description ?? null,
    genre: book.genre ?? null,
    language: 'Français',
    tags: book.tags ?? [],
    published_year: parseInt(book.publishedDate ?? '', 10) || null,
    pages: book.pages || null,
    cover_url: outsideCover(index),
  };
  return { facts, source: book.source ?? '' };
}

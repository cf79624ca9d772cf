import type { Condition, IsbnRecord } from '../../../api/books';
import type { Picture } from '../../../platform/device/pictures';

interface BookFields {
  title: string;
  author: string;
  publisher: string;
  year: string;
}

/** A picture on this phone, or an address found by the ISBN. */
export type Cover = { picture: Picture } | { address: string };

export interface Draft extends BookFields {
  isbn: string;
  cover: Cover | null;
  condition: Condition;
  found: { isbn: string; record: IsbnRecord; source?: string | null } | null;
}

export const emptyDraft = (condition: Condition = 'Bon état'): Draft => ({
  isbn: '',
  title: '',
  author: '',
  publisher: '',
  year: '',
  cover: null,
  condition,
  found: null,
});

const fieldsOf = (record: IsbnRecord): BookFields => ({
  title: record.title ?? '',
  author: record.author ?? '',
  publisher: record.publisher ?? '',
  year: String(record.published_year ?? ''),
});

export function withFound(
  draft: Draft,
  isbn: string,
  record: IsbnRecord,
  source?: string | null,
): Draft {
  const address = record.coverUrl || record.cover_external || record.cover_url || record.cover;
  const known = Object.entries(fieldsOf(record)).filter(([, text]) => text !== '');
  return {
    ...draft,
    ...Object.fromEntries(known),
    cover: address ? { address } : draft.cover,
    found: { isbn, record, source },
  };
}

/** Takes out what another ISBN has filled in. What the member typed or photographed stays. */
export function withIsbn(draft: Draft, isbn: string): Draft {
  const { found, cover } = draft;
  if (!found || found.isbn === isbn.trim()) return { ...draft, isbn };
  const filled = fieldsOf(found.record);
  const typed = (field: keyof BookFields) => (draft[field] === filled[field] ? '' : draft[field]);
  return {
    ...draft,
    isbn,
    title: typed('title'),
    author: typed('author'),
    publisher: typed('publisher'),
    year: typed('year'),
    cover: cover && 'address' in cover ? null : cover,
    found: null,
  };
}

import type { ExternalBook } from './books';
import { api } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';
import { saysNow } from './client/proofs';

/** A search that found nothing, kept as the member's wish. */
export interface SearchMiss {
  id: number;
  query: string;
  title?: string | null;
  author?: string | null;
  description?: string | null;
  published_date?: string | null;
  publisher?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  /** "pending" once cataloguing has been asked for. */
  status?: string | null;
  converted?: boolean;
  created_at: string;
}

const WANTED = [
  'title',
  'author',
  'isbn',
  'coverUrl',
  'description',
  'publisher',
  'publishedDate',
  'pages',
  'source',
] as const satisfies (keyof ExternalBook)[];

const change = changing('wishes', 'requests');

export const searchMisses = {
  list: () => api.list<SearchMiss>('/api/wishlist/search-misses'),
  add: (query: string, found: ExternalBook) => {
    const known = WANTED.filter((name) => found[name]).map((name) => [name, found[name]]);
    const wish = { query, ...Object.fromEntries(known) };
    return change.post('/api/wishlist/search-miss', wish, {
      proof: saysNow(searchMisses.list, (own) =>
        own.some((miss) => miss.query === query && (miss.title || '') === (found.title || '')),
      ),
    });
  },
  remove: (id: number) => change.delete(path`/api/wishlist/search-misses/${id}`),
  convert: (id: number) => change.set(path`/api/wishlist/search-misses/${id}/convert`, {}),
};

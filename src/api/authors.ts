import type { Book } from './books';
import { api } from './client/api';
import { changing } from './client/changing';
import { withQuery } from './client/path';

export interface AuthorBio {
  bio?: string | null;
  shortBio?: string | null;
  nationality?: string | null;
  portraitUrl?: string | null;
  wikiUrl?: string | null;
}

const FOLLOWED = '/api/users/me/followed-authors';

const change = changing('authors');

export const authors = {
  bio: (name: string) => api.get<AuthorBio>(withQuery('/api/books/author-bio', { name })),
  books: (author: string) => api.list<Book>(withQuery('/api/books', { author, limit: 8 })),
  isFollowed: (author: string) =>
    api.get<{ followed?: boolean }>(withQuery(`${FOLLOWED}/check`, { author })),
  follow: (author: string) => change.set(FOLLOWED, { author }),
  unfollow: (author: string) => change.delete(FOLLOWED, { author }),
};

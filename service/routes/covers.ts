import { Hono } from 'hono';

import { type Cover, drawCover } from '../drawCover';
import type { Env } from '../http';
import { OUTSIDE_BOOKS } from '../seed/outside';
import type { Store } from '../store';

const ALBUMS = ['Art', 'Cuisine'];

function coverOf(store: Store, name: string): Cover | undefined {
  const outside = /^outside-(\d+)$/.exec(name);
  if (outside) {
    const id = Number(outside[1]);
    const book = OUTSIDE_BOOKS[id];
    return book && { id: 10_000 + id, title: book.title, author: book.author ?? '', isAlbum: false };
  }
  const title = store.titles.find(({ uuid }) => uuid === name);
  if (!title) return undefined;
  const isAlbum = ALBUMS.includes(title.genre ?? '') || !!title.tags?.includes('album');
  return { id: title.id, title: title.title, author: title.author ?? '', isAlbum };
}

/** Covers of the books that came without a picture, drawn from title and author. */
export const covers = new Hono<Env>();

covers.get('/:file{.+\\.svg}', (c) => {
  const cover = coverOf(c.var.store, c.req.param('file').replace(/\.svg$/, ''));
  if (!cover) return c.notFound();
  return c.body(drawCover(cover), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
  });
});

import { Hono } from 'hono';

import { OUTSIDE_BOOKS } from '../cataloguing/outsideBooks';
import { chance, pick } from '../demoValues';
import type { Env } from '../http';
import type { Store } from '../store';

/** Paper, ink and accent. */
const COLOURS = [
  ['#1F3A4D', '#F3EAD7', '#C99A4B'],
  ['#5B2E2E', '#F5E9DA', '#D8A66A'],
  ['#2F4A3A', '#F1EBD9', '#B9A25C'],
  ['#E9DEC6', '#3A2E25', '#9A4B34'],
  ['#D9E0DC', '#24413F', '#B5763F'],
  ['#3D3A5C', '#EFEAF4', '#B79BC8'],
  ['#C9B48F', '#2E2A22', '#6B3F2A'],
  ['#7A4A2B', '#FAF0E0', '#E3BE7E'],
  ['#F0E7DA', '#2C3E57', '#6C8AA6'],
  ['#41566B', '#F4F0E6', '#DFA88B'],
] as const;

const SHAPES = {
  usual: [400, 600],
  tall: [380, 600],
  wide: [420, 600],
  square: [500, 500],
  landscape: [600, 440],
} as const;
const BOOK_SHAPES = ['usual', 'tall', 'wide'] as const;
const ALBUM_SHAPES = ['usual', 'square', 'landscape'] as const;

export interface Cover {
  id: number;
  title: string;
  author: string;
  /** Picture books and cookbooks come in other shapes than novels. */
  isAlbum: boolean;
}

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.codePointAt(0)};`);

function linesOf(text: string, longest: number): string[] {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const last = lines.at(-1);
    if (last && last.length + word.length < longest) lines[lines.length - 1] = `${last} ${word}`;
    else lines.push(word);
  }
  return lines;
}

function ornament(id: number, width: number, height: number, colour: string): string {
  const middle = width / 2;
  const y = Math.min(height * 0.76, height - 130);
  const radius = Math.round(26 + 20 * chance(id, 1));
  const disc = (size: number, look: string) =>
    `<circle cx="${middle}" cy="${y}" r="${size}" ${look}/>`;
  switch (Math.floor(3 * chance(id, 2))) {
    case 0: {
      const hills = `M0 ${y + 24}Q${middle * 0.6} ${y - 26} ${middle} ${y + 18}T${width} ${y + 4}`;
      return `${disc(radius, `fill="${colour}"`)}
<path d="${hills}V${height}H0Z" fill="${colour}" fill-opacity=".55"/>`;
    }
    case 1:
      return [0, 14, 28, 42]
        .map((step) => `M${60 + step} ${y + step}H${width - 60 - step}`)
        .map((line) => `<path d="${line}" stroke="${colour}" stroke-width="4"/>`)
        .join('');
    default:
      return (
        disc(radius, `fill="none" stroke="${colour}" stroke-width="7"`) +
        disc(radius / 3, `fill="${colour}"`)
      );
  }
}

/** Only plain shapes and texts: phones draw little more. */
function drawCover({ id, title, author, isAlbum }: Cover): string {
  const [width, height] = SHAPES[pick(isAlbum ? ALBUM_SHAPES : BOOK_SHAPES, id, 3)];
  const [paper, ink, accent] = pick(COLOURS, id, 4);

  // The longest word fits on a line; long titles are set smaller.
  const widest = Math.max(
    title.length > 40 ? 15 : 11,
    ...title.split(' ').map(({ length }) => length),
  );
  const size = Math.min(46, (width - 90) / (0.6 * widest));
  const step = size * 1.18;
  const lines = linesOf(title, Math.floor((width - 80) / (0.55 * size)));
  // Cards cut off the top and the bottom of a cover, so its title stands in the middle.
  const top = height * 0.42 - ((lines.length - 1) / 2) * step + size / 3;

  const text = (line: string, y: number, fontSize: number) =>
    `<text x="${width / 2}" y="${Math.round(y)}" font-size="${Math.round(fontSize)}">${escaped(line)}</text>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<rect width="${width}" height="${height}" fill="${paper}"/>
${ornament(id, width, height, accent)}
<rect x="20" y="20" width="${width - 40}" height="${height - 40}" fill="none" stroke="${accent}" stroke-width="2"/>
<g text-anchor="middle" fill="${ink}" font-family="Georgia, serif">
${lines.map((line, index) => text(line, top + index * step, size)).join('\n')}
${text(author, height - 44, Math.min(21, (width - 70) / (0.55 * author.length)))}
</g>
</svg>`;
}

const ALBUMS = ['Art', 'Cuisine'];

function coverOf(store: Store, name: string): Cover | undefined {
  const outside = /^outside-(\d+)$/.exec(name);
  if (outside) {
    const id = Number(outside[1]);
    const book = OUTSIDE_BOOKS[id];
    return (
      book && { id: 10_000 + id, title: book.title, author: book.author ?? '', isAlbum: false }
    );
  }
  const review = store.reviews.find(({ uuid }) => uuid === name);
  if (review) {
    return {
      id: review.memberId,
      title: review.ext_title ?? '',
      author: review.ext_author ?? '',
      isAlbum: false,
    };
  }
  const title = store.titles.find(({ uuid }) => uuid === name);
  if (!title) return undefined;
  const isAlbum = ALBUMS.includes(title.genre ?? '') || !!title.tags?.includes('album');
  return { id: title.id, title: title.title, author: title.author ?? '', isAlbum };
}

/** Drawn from title and author, for books that came without a picture. */
export const covers = new Hono<Env>();

covers.get('/:file{.+\\.svg}', (c) => {
  const cover = coverOf(c.var.store, c.req.param('file').replace(/\.svg$/, ''));
  if (!cover) return c.notFound();
  return c.body(drawCover(cover), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
  });
});

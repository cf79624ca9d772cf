import { Hono } from 'hono';

import { chance, pick } from '../demoValues';
import type { Env } from '../http';

/** Sky, sun and three rows of hills, from the far one to the near one. */
const EVENINGS = [
  ['#F3D9B1', '#E08E45', '#B8796A', '#7D5260', '#3E3450'],
  ['#CFE3E2', '#F6E7B4', '#8FB9A8', '#4F8177', '#274B4A'],
  ['#2B2D52', '#F4E3B2', '#4A4675', '#35345F', '#1D1E3E'],
  ['#F6E6CF', '#D9643A', '#D8A36B', '#A5673F', '#5C3A2B'],
  ['#DCE6F2', '#FFFFFF', '#9DB4CF', '#64809F', '#33475F'],
] as const;

const [WIDTH, HEIGHT] = [1200, 760];

function hill(number: number, row: number, colour: string): string {
  const top = 360 + 110 * row;
  const [left, middle, right] = [1, 2, 3].map((at) => top + 150 * (chance(number, row, at) - 0.5));
  return `<path d="M0 ${left}Q${WIDTH / 4} ${top - 120} ${WIDTH / 2} ${middle}T${WIDTH} ${right}V${HEIGHT}H0Z" fill="${colour}"/>`;
}

const lights = Array.from({ length: 13 }, (_, index) => {
  const x = 30 + 95 * index;
  const y = 60 + 90 * Math.sin((Math.PI * index) / 12);
  return `<circle cx="${x}" cy="${y.toFixed(0)}" r="11" fill="#FFF3CF"/>`;
}).join('');

function landscape(number: number): string {
  const [sky, sun, ...hills] = pick(EVENINGS, number, 81);
  const x = 250 + 700 * chance(number, 82);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${WIDTH} ${HEIGHT}" width="${WIDTH}" height="${HEIGHT}">
<rect width="${WIDTH}" height="${HEIGHT}" fill="${sky}"/>
<circle cx="${x.toFixed(0)}" cy="270" r="86" fill="${sun}"/>
${hills.map((colour, row) => hill(number, row, colour)).join('')}
<path d="M0 40Q${WIDTH / 2} 265 ${WIDTH} 40" fill="none" stroke="#FFF3CF" stroke-width="3"/>${lights}
</svg>`;
}

/** Drawn landscapes, in place of photos of the demo's events. */
export const eventPictures = new Hono<Env>();

eventPictures.get('/:file{\\d+\\.svg}', (c) =>
  c.body(landscape(parseInt(c.req.param('file'), 10)), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=86400',
  }),
);

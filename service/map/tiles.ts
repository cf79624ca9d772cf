import { Hono } from 'hono';

import { chance } from '../demoValues';
import type { Env } from '../http';
import { TOWNS } from './addresses';

type Point = [latitude: number, longitude: number];

/** Madagascar's coast, clockwise from the north, rough enough for a drawn map. */
const COAST: Point[] = [
  [-11.95, 49.27],
  [-12.6, 49.75],
  [-13.37, 50.0],
  [-14.27, 50.18],
  [-15.27, 50.48],
  [-15.95, 50.2],
  [-15.45, 49.72],
  [-16.2, 49.85],
  [-16.9, 49.85],
  [-18.15, 49.43],
  [-19.5, 48.95],
  [-21.23, 48.36],
  [-22.82, 47.83],
  [-24.2, 47.35],
  [-25.03, 47.02],
  [-25.45, 46.2],
  [-25.6, 45.13],
  [-25.1, 44.1],
  [-24.3, 43.68],
  [-23.36, 43.63],
  [-22.2, 43.25],
  [-21.3, 43.5],
  [-20.28, 44.26],
  [-19.2, 44.45],
  [-18.06, 44.0],
  [-16.8, 44.4],
  [-16.18, 44.45],
  [-15.95, 45.35],
  [-15.7, 46.3],
  [-15.2, 47.0],
  [-14.65, 47.75],
  [-13.9, 47.95],
  [-13.45, 48.25],
  [-13.1, 48.8],
  [-12.4, 48.85],
];

const RIVERS: Point[][] = [
  [
    [-19.1, 47.6],
    [-19.02, 47.555],
    [-18.98, 47.535],
    [-18.955, 47.508],
    [-18.93, 47.488],
    [-18.912, 47.482],
    [-18.89, 47.462],
    [-18.86, 47.457],
    [-18.82, 47.44],
    [-18.7, 47.39],
    [-18.2, 46.98],
    [-17.3, 46.9],
    [-16.9, 46.95],
    [-16.1, 46.6],
    [-15.8, 46.3],
  ],
  [
    [-20.0, 47.5],
    [-19.85, 46.6],
    [-19.7, 45.5],
    [-19.75, 44.7],
    [-19.7, 44.4],
  ],
  [
    [-19.3, 48.1],
    [-18.95, 48.23],
    [-18.6, 48.35],
    [-18.75, 48.75],
    [-18.85, 49.1],
  ],
];
const LAKES: Point[][] = [
  [
    [-18.9181, 47.5195],
    [-18.9176, 47.5211],
    [-18.9186, 47.5226],
    [-18.9204, 47.5224],
    [-18.9211, 47.5208],
    [-18.9202, 47.5194],
  ],
  [
    [-17.35, 48.42],
    [-17.3, 48.6],
    [-17.5, 48.65],
    [-17.65, 48.5],
    [-17.55, 48.4],
  ],
  [
    [-19.02, 46.74],
    [-19.03, 46.83],
    [-19.09, 46.82],
    [-19.08, 46.74],
  ],
];

const SIZE = 256;
const WATER = '#C3D3DA';
const PAPER = '#F3EDE1';
const GRID = '#E7DECD';
const INK = '#6B5D4D';

const CAPITAL = { name: 'Antananarivo', latitude: -18.9101, longitude: 47.5362 };
/** Up to this zoom the map names the capital; beyond it, the districts of the capital. */
const LAST_TOWN_ZOOM = 11;
const FIRST_STREET_ZOOM = 11;

interface Tile {
  z: number;
  x: number;
  y: number;
}

/** The position of a place, in pixels from the tile's corner. */
function toPixels({ z, x, y }: Tile, latitude: number, longitude: number): [number, number] {
  const world = SIZE * 2 ** z;
  const sine = Math.sin((latitude * Math.PI) / 180);
  const left = ((longitude + 180) / 360) * world;
  const top = (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * world;
  return [Math.round(left - x * SIZE), Math.round(top - y * SIZE)];
}

const points = (tile: Tile, line: [number, number][]) =>
  line.map(([latitude, longitude]) => toPixels(tile, latitude, longitude).join()).join(' ');

/**
 * Draws streets between the corners of a bent grid. The grid is fixed on the ground, so that streets
 * go on in the next tile. `spacing` is in pixels and must divide the tile's size.
 */
function streets({ x, y }: Tile, net: number, spacing: number): string {
  const perTile = SIZE / spacing;
  const corner = (column: number, row: number) => {
    const bend = (which: number) => (chance(column, row, net, which) - 0.5) * 0.7 * spacing;
    const left = Math.round((column - x * perTile) * spacing + bend(1));
    const top = Math.round((row - y * perTile) * spacing + bend(2));
    return `${left} ${top}`;
  };
  const lines: string[] = [];
  for (let column = x * perTile - 1; column <= (x + 1) * perTile; column += 1) {
    for (let row = y * perTile - 1; row <= (y + 1) * perTile; row += 1) {
      const start = corner(column, row);
      if (chance(column, row, net, 3) < 0.85) lines.push(`M${start}L${corner(column + 1, row)}`);
      if (chance(column, row, net, 4) < 0.7) lines.push(`M${start}L${corner(column, row + 1)}`);
    }
  }
  return lines.join('');
}

interface Name {
  name: string;
  left: number;
  top: number;
}

const WIDEST = 100;
const overlap = (a: Name, b: Name) =>
  Math.abs(a.top - b.top) < 18 && Math.abs(a.left - b.left) < 4.5 * (a.name.length + b.name.length);

function names(tile: Tile): string {
  const places =
    tile.z > LAST_TOWN_ZOOM ? TOWNS : [CAPITAL, ...TOWNS.filter(({ suburb }) => !suburb)];
  // Overlaps are checked among all names of the zoom, since a name may reach into the next tile.
  const shown: Name[] = [];
  for (const { name, latitude, longitude } of places) {
    const [left, top] = toPixels(tile, latitude, longitude);
    const label = { name, left, top };
    if (!shown.some((other) => overlap(other, label))) shown.push(label);
  }
  return shown
    .filter(({ left, top }) => Math.abs(left - SIZE / 2) < SIZE / 2 + WIDEST && top > -20)
    .filter(({ top }) => top < SIZE + 20)
    .map(({ name, left, top }) => `<text x="${left}" y="${top + 5}">${name}</text>`)
    .join('');
}

const path = (data: string, colour: string, width: number) =>
  `<path d="${data}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`;

function drawTile(tile: Tile): string {
  const { z } = tile;
  // The main streets of a zoom are the small ones of the zoom before, so they stay in place.
  const roads =
    z < FIRST_STREET_ZOOM
      ? ''
      : path(streets(tile, z, 64), '#FBF8F1', 3) + path(streets(tile, z - 1, 128), '#FFFFFF', 6);
  const riverWidth = Math.max(2, Math.min(40, 3 * 2 ** (z - 10)));
  const rivers = RIVERS.map((line) => path(`M${points(tile, line)}`, WATER, riverWidth));
  const lakes = LAKES.map((line) => `<polygon points="${points(tile, line)}" fill="${WATER}"/>`);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}" viewBox="0 0 ${SIZE} ${SIZE}">
<rect width="${SIZE}" height="${SIZE}" fill="${WATER}"/>
<polygon points="${points(tile, COAST)}" fill="${PAPER}"/>
${path(`M0 0H${SIZE}M0 0V${SIZE}`, GRID, 1)}
${roads}${rivers.join('')}${lakes.join('')}
<g font-family="Georgia, serif" font-size="${z > LAST_TOWN_ZOOM ? 15 : 13}" text-anchor="middle"
  fill="${INK}" stroke="${PAPER}" stroke-width="3" paint-order="stroke">${names(tile)}</g>
</svg>`;
}

/** Takes the place of a server of map tiles, so that the map is never empty without the internet. */
export const tiles = new Hono<Env>();

tiles.get('/:z{\\d{1,2}}/:x{\\d{1,7}}/:file{\\d{1,7}\\.svg}', (c) => {
  const tile = {
    z: Number(c.req.param('z')),
    x: Number(c.req.param('x')),
    y: parseInt(c.req.param('file'), 10),
  };
  const last = 2 ** tile.z - 1;
  if (tile.z > 19 || tile.x > last || tile.y > last) return c.notFound();
  return c.body(drawTile(tile), 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=604800',
  });
});

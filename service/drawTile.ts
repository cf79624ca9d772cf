import { chance } from './chance';
import { COAST, LAKES, RIVERS } from './seed/geography';
import { PLACES } from './seed/places';

const SIZE = 256;
const WATER = '#C3D3DA';
const PAPER = '#F3EDE1';
const GRID = '#E7DECD';
const INK = '#6B5D4D';

const CAPITAL = { name: 'Antananarivo', latitude: -18.9101, longitude: 47.5362 };
/** Up to this zoom a town is one name; beyond it, the names of its districts. */
const LAST_TOWN_ZOOM = 11;
const FIRST_STREET_ZOOM = 11;

interface Tile {
  z: number;
  x: number;
  y: number;
}

/** Where a place falls, counted in pixels from the tile's corner. */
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
 * Streets between the corners of a bent net. The net belongs to the ground, not to the tile, so
 * that streets go on in the next one; `spacing` in pixels, a divisor of the tile's size.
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
  Math.abs(a.top - b.top) < 18 &&
  Math.abs(a.left - b.left) < 4.5 * (a.name.length + b.name.length);

function names(tile: Tile): string {
  const places =
    tile.z > LAST_TOWN_ZOOM ? PLACES : [CAPITAL, ...PLACES.filter(({ suburb }) => !suburb)];
  // Chosen among all names of the zoom, not of the tile: a name may go on in the tile beside.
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

/** A piece of a plain map, so that the demo needs no internet. */
export function drawTile(tile: Tile): string {
  const { z } = tile;
  // A main street keeps its course over two zooms: it is a small one of the zoom before.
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

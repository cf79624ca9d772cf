/**
 * Writes `src/theme/glyphs.ts`, the drawings behind the app's icon names.
 * To add an icon: add its name below, then run `node scripts/make-icons.mjs`.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);
const artwork = require('lucide-static/icon-nodes.json');
const licence = readFileSync(require.resolve('lucide-static/LICENSE'), 'utf8').trim();

/** Icon names that are also the name of their glyph. */
const sameName = `
  align-left anchor archive arrow-left arrow-right arrow-right-left at-sign award bell book
  book-marked book-open bookmark building-2 calendar calendar-check calendar-plus calendar-x camera
  camera-off check chevron-down chevron-left chevron-right chevron-up circle clipboard clock coffee
  compass copy corner-up-left crown dollar-sign door-open download eye eye-off feather file-text flag
  flame gem gift globe handshake heart history image inbox info key layers library life-buoy link list
  loader lock log-in log-out mail mail-open map map-pin maximize-2 medal menu message-circle
  message-square message-square-off minus monitor moon navigation package palette pause phone play
  plus qr-code refresh-cw repeat rocket rotate-ccw scan-line scroll search send settings share-2 shield
  shield-off smartphone smile sparkles square star sun tablet tag target thumbs-down thumbs-up timer
  trash-2 trending-down trophy truck user user-check user-minus user-plus user-x users wifi-off x zap
  zap-off
`;

/** The other icon names, by the glyph that they show. */
const otherNames = {
  'book-marked': 'book-variant mci:book-variant',
  'book-open': 'book-open-page-variant',
  'building-2': 'mci:domain',
  'chart-column': 'bar-chart bar-chart-2',
  'chart-line': 'activity chart-timeline-variant trending-up',
  'circle-alert': 'alert-circle',
  'circle-check': 'check-circle',
  'circle-help': 'help-circle',
  'circle-x': 'x-circle',
  crown: 'mci:crown',
  drama: 'mci:drama-masks',
  ellipsis: 'more-horizontal',
  flame: 'fire mci:fire',
  'flask-conical': 'mci:flask mci:flask-outline',
  funnel: 'filter',
  globe: 'facebook',
  'hand-heart': 'mci:hand-heart',
  handshake: 'mci:handshake',
  heart: 'mci:heart-outline',
  house: 'home',
  landmark: 'mci:bank',
  library: 'book-multiple bookshelf mci:book-multiple mci:library',
  'lock-open': 'unlock',
  mail: 'email',
  'map-pin-off': 'map-marker-off',
  'map-pinned': 'map-marker-path',
  medal: 'mci:medal',
  'message-circle': 'chat mci:chat mci:whatsapp',
  'message-square': 'comment comment-text mci:comment-text',
  package: 'package-variant mci:package-variant',
  paintbrush: 'mci:broom',
  palette: 'mci:palette',
  'party-popper': 'mci:party-popper',
  'pen-line': 'edit-3',
  pencil: 'edit',
  plane: 'mci:airplane',
  ruler: 'mci:ruler',
  scale: 'mci:scale-balance',
  'share-2': 'share-variant',
  'shield-user': 'mci:shield-account',
  smile: 'meh mci:emoticon-happy',
  sparkles: 'mci:star-shooting',
  trees: 'tree',
  'triangle-alert': 'alert-triangle',
  trophy: 'mci:trophy',
  utensils: 'mci:food-variant',
  'wand-sparkles': 'mci:wizard-hat',
  'wifi-off': 'cloud-off',
  x: 'close',
};

const words = (text) => text.trim().split(/\s+/);
const round = (value) => String(Math.round(value * 1000) / 1000);

/** Joins numbers for path data. A minus sign needs no space before it there. */
const join = (...numbers) => numbers.map(round).join(' ').replaceAll(' -', '-');

/** Paths are joined into one, where a relative start would count from the end of the path before. */
function absoluteStart(d) {
  return d.replace(
    /^m\s*(-?[\d.]+)[\s,]*(-?[\d.]+)\s*(?=([-\d.])?)/,
    (_, x, y, more) => `M${join(+x, +y)}${more === undefined ? '' : 'l'}`,
  );
}

function ellipse(cx, cy, rx, ry) {
  const half = (width) => `a${join(rx, ry, 0, 1, 0, width, 0)}`;
  return `M${join(cx - rx, cy)}${half(2 * rx)}${half(-2 * rx)}`;
}

function rectangle({ x = 0, y = 0, width, height, rx, ry }) {
  const r = +(rx ?? ry ?? 0);
  const across = width - 2 * r;
  const down = height - 2 * r;
  const corner = (dx, dy) => (r ? `a${join(r, r, 0, 0, 1, dx, dy)}` : '');
  return [
    `M${join(+x + r, +y)}h${round(across)}${corner(r, r)}v${round(down)}${corner(-r, r)}`,
    `h${round(-across)}${corner(-r, -r)}v${round(-down)}${corner(r, -r)}z`,
  ].join('');
}

const toPath = {
  path: ({ d }) => absoluteStart(d).replace(/\d*\.\d{4,}/g, (number) => round(+number)),
  circle: ({ cx, cy, r }) => ellipse(+cx, +cy, +r, +r),
  ellipse: ({ cx, cy, rx, ry }) => ellipse(+cx, +cy, +rx, +ry),
  rect: rectangle,
  line: ({ x1, y1, x2, y2 }) => `M${join(+x1, +y1)}L${join(+x2, +y2)}`,
  polyline: ({ points }) => `M${join(...points.split(/[\s,]+/).map(Number))}`,
  polygon: ({ points }) => `M${join(...points.split(/[\s,]+/).map(Number))}z`,
};

const byName = new Map(words(sameName).map((name) => [name, name]));
for (const [glyph, names] of Object.entries(otherNames)) {
  for (const name of words(names)) byName.set(name, glyph);
}

const quote = (text) => (/^\w+$/.test(text) ? text : `'${text}'`);
const glyphRows = [...new Set(byName.values())].sort().map((glyph) => {
  const d = artwork[glyph].map(([shape, attributes]) => toPath[shape](attributes)).join('');
  return `  ${quote(glyph)}: '${d}',`;
});
const nameRows = [...byName]
  .sort(([a], [b]) => (a < b ? -1 : 1))
  .map(([name, glyph]) => `  ${quote(name)}: '${glyph}',`);

writeFileSync(
  new URL('../src/theme/glyphs.ts', import.meta.url),
  `/**
 * Written by scripts/make-icons.mjs: change the names there, not here.
 *
 * @license
${licence.replace(/^/gm, ' * ').replace(/ +$/gm, '')}
 */

/** SVG paths in a 24 × 24 box, drawn with a stroke of 2. */
export const glyphs = {
${glyphRows.join('\n')}
};

export const iconNames = {
${nameRows.join('\n')}
} as const satisfies Record<string, keyof typeof glyphs>;
`,
);
console.log(`${glyphRows.length} glyphs, ${nameRows.length} names`);

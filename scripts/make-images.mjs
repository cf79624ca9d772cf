// Draws assets/logo.svg into the pictures that phones and browsers ask for:
// `node scripts/make-images.mjs`. What it makes is committed.
import { readFile } from 'node:fs/promises';

import sharp from 'sharp';

const PAPER = '#E9EDF3';
const CLEAR = { r: 0, g: 0, b: 0, alpha: 0 };
const assets = new URL('../assets/', import.meta.url);
const logo = await readFile(new URL('logo.svg', assets));
const white = Buffer.from(logo.toString().replace(/#[0-9A-F]{6}/g, '#FFFFFF'));

/** A square picture of `size` pixels, the logo taking `share` of its width. */
async function draw(file, size, { share = 1, background = CLEAR, source = logo } = {}) {
  const width = Math.round(size * share);
  const before = Math.floor((size - width) / 2);
  const after = size - width - before;
  const picture = await sharp(source, { density: 1000 })
    .resize(width, width)
    .extend({ top: before, left: before, bottom: after, right: after, background })
    .flatten(background === CLEAR ? false : { background })
    .png({ palette: true, colours: 64, compressionLevel: 9 })
    .toFile(new URL(file, assets).pathname);
  console.log(`${file}: ${Math.ceil(picture.size / 1024)} KB`);
}

await draw('icon.png', 1024, { share: 0.66, background: PAPER });
// Android shows only the middle two thirds, cut to a circle, a square or a drop.
await draw('icon-foreground.png', 1024, { share: 0.5 });
await draw('splash.png', 480);
await draw('favicon.png', 48);
await draw('logo.png', 192);
// Android fills the picture beside a notification with one colour, so only its outline shows.
await draw('notification.png', 96, { source: white });

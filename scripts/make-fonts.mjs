// Makes the small fonts in assets/fonts from the full ones: `node scripts/make-fonts.mjs`.
// Run it again after adding a face or a character; what it makes is committed.
import { copyFile, mkdir, readFile, writeFile } from 'node:fs/promises';

import subsetFont from 'subset-font';

const faces = {
  'playfair-display': [
    'PlayfairDisplay_400Regular',
    'PlayfairDisplay_400Regular_Italic',
    'PlayfairDisplay_700Bold',
  ],
  inter: ['Inter_400Regular', 'Inter_400Regular_Italic', 'Inter_500Medium', 'Inter_700Bold'],
};

const range = (first, last) =>
  Array.from({ length: last - first + 1 }, (_, i) => String.fromCodePoint(first + i)).join('');

const characters = [
  range(0x20, 0x7e),
  range(0xa0, 0x17f), // Latin-1 and Latin Extended-A
  '\u0300\u0301\u0302\u0303\u0308\u0327', // accents typed apart from their letter
  '\u2009\u200b\u202f', // thin, zero-width and narrow no-break spaces
  '‐‑‒–—―‘’‚“”„†‡•…‰′″‹›⁄€№™−×÷≈≠≤≥ʻʼ',
  '←↑→↓↔↗↘★☆✓✗●○■□▲▼►◄◆',
].join('');

// Other font features would draw "->" or "1x2" as characters that members did not type.
const keepFeatures = ['ccmp', 'kern', 'liga', 'locl', 'mark', 'mkmk', 'rlig', 'tnum'];

/** Playfair has digits as tall as capitals, as the feature "lnum". Renamed to "rlig", it is always on. */
const withTallNumbers = (font) =>
  Buffer.from(font.toString('latin1').replace('lnum', 'rlig'), 'latin1');

const out = new URL('../assets/fonts/', import.meta.url);
await mkdir(out, { recursive: true });

for (const [family, names] of Object.entries(faces)) {
  const source = new URL(`../node_modules/@expo-google-fonts/${family}/`, import.meta.url);
  await copyFile(new URL('LICENSE_FONT', source), new URL(`OFL-${family}.txt`, out));
  for (const name of names) {
    const folder = name.slice(name.indexOf('_') + 1);
    const full = withTallNumbers(await readFile(new URL(`${folder}/${name}.ttf`, source)));
    for (const [extension, targetFormat] of [
      ['ttf', 'sfnt'],
      ['woff2', 'woff2'],
    ]) {
      // Browsers need no italics: they slant the upright faces.
      if (extension === 'woff2' && name.endsWith('_Italic')) continue;
      const small = await subsetFont(full, characters, {
        targetFormat,
        keepFeatures,
        noHinting: true,
      });
      await writeFile(new URL(`${name}.${extension}`, out), small);
      console.log(`${name}.${extension}: ${Math.ceil(small.length / 1024)} KB`);
    }
  }
}

// Makes the texts of the generated map pages from src/components/map/page and the map library:
// `node scripts/make-map-pages.mjs`. Run it again after a change there; what it makes is committed.
// With `--check` it writes nothing, and fails when that was forgotten.
import { readFile, writeFile } from 'node:fs/promises';

import { build } from 'esbuild';

const source = 'src/components/map/page';
const library = 'node_modules/leaflet';

/** Bundles a script or style into one text that the web views of older phones understand. */
async function bundle(file) {
  const { outputFiles } = await build({
    entryPoints: [file],
    bundle: true,
    write: false,
    minify: true,
    charset: 'utf8',
    format: 'iife',
    globalName: 'page',
    target: ['chrome60', 'safari15'],
    external: ['*.png'],
  });
  return outputFiles[0].text.trim();
}

async function write(name, value, licence = '') {
  const file = `src/components/map/generated/${name}.ts`;
  const comment = `Written by scripts/make-map-pages.mjs.${licence}`.trim().replace(/\n/g, '\n * ');
  const code = `export const ${name} = ${JSON.stringify(value)};\n`;
  const text = `/**\n * ${comment}\n */\n`.replace(/ +$/gm, '') + code;
  // A script in a page ends at the first closing tag, even inside a text.
  if (/<\/(script|style)|<!--/i.test(code)) throw new Error(`${name} cannot stand in a page.`);
  if (process.argv[2] === '--check') {
    if ((await readFile(file, 'utf8')) !== text) throw new Error(`${file} is out of date.`);
    return;
  }
  await writeFile(file, text);
  console.log(`${name}: ${Math.ceil(text.length / 1024)} KB`);
}

await write('mapScript', await bundle(`${source}/mapPage.ts`));
await write('pickerScript', await bundle(`${source}/pickerPage.ts`));
await write('journeyScript', await bundle(`${source}/journeyPage.ts`));
await write('coverageScript', await bundle(`${source}/coveragePage.ts`));
await write('pageStyle', await bundle(`${source}/page.css`));
await write('LOGO_PNG_BASE64', await readFile('assets/logo.png', 'base64'));
const script = await readFile(`${library}/dist/leaflet.js`, 'utf8');
await write(
  'leaflet',
  {
    script: script.replace(/\n\/\/# sourceMappingURL.*/, ''),
    style: await bundle(`${library}/dist/leaflet.css`),
  },
  `\n\n@license\n${await readFile(`${library}/LICENSE`, 'utf8')}`,
);

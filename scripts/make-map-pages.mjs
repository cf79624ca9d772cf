// Makes the texts of the generated map pages from src/components/map/page and the map library:
// `node scripts/make-map-pages.mjs`. Run it again after a change there; what it makes is committed.
import { readFile, writeFile } from 'node:fs/promises';

import { build } from 'esbuild';

const source = 'src/components/map/page';
const library = 'node_modules/leaflet';

/** One text of script or style, in words that the web views of older phones know. */
async function bundle(file) {
  const { outputFiles } = await build({
    entryPoints: [`${source}/${file}`],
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

async function write(file, name, value, licence = '') {
  const comment = `Written by scripts/make-map-pages.mjs.${licence}`.trim().replace(/\n/g, '\n * ');
  const text = `/**\n * ${comment}\n */\nexport const ${name} = ${JSON.stringify(value)};\n`;
  // In a page, a script ends at the first closing tag, wherever that stands.
  if (/<\/(script|style)|<!--/i.test(text)) throw new Error(`${file} cannot stand in a page.`);
  await writeFile(`src/components/map/generated/${file}.ts`, text.replace(/ +$/gm, ''));
  console.log(`${file}: ${Math.ceil(text.length / 1024)} KB`);
}

await write('mapPage', 'mapPage', await bundle('mapPage.ts'));
await write('pickerPage', 'pickerPage', await bundle('pickerPage.ts'));
await write('logo', 'LOGO_PNG_BASE64', await readFile('assets/logo.png', 'base64'));
const script = await readFile(`${library}/dist/leaflet.js`, 'utf8');
await write(
  'leaflet',
  'leaflet',
  { script: script.replace(/\n\/\/# sourceMappingURL.*/, ''), style: await bundle('page.css') },
  `\n\n@license\n${await readFile(`${library}/LICENSE`, 'utf8')}`,
);

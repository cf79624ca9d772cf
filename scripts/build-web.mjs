// Builds the browser app into dist/web, each file also compressed for the service to send.
import { execSync } from 'node:child_process';
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';

import { expoEnv } from './expo-env.mjs';

execSync('npx expo export --platform web --output-dir dist/web', {
  stdio: 'inherit',
  env: expoEnv,
});

const files = await readdir('dist/web', { recursive: true });
await Promise.all(
  files
    .filter((file) => /\.(html|js|css|json|svg|wasm|ico)$/.test(file))
    .map(async (file) => {
      const content = await readFile(`dist/web/${file}`);
      await writeFile(`dist/web/${file}.br`, await promisify(brotliCompress)(content));
      await writeFile(`dist/web/${file}.gz`, await promisify(gzip)(content, { level: 9 }));
    }),
);

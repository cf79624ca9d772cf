// Everything from a fresh checkout to the running app: packages, browser build, local service.
import { execSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';

import { installPackages } from './install.mjs';

const SOURCES = ['src', 'assets', 'public', 'index.ts', 'app.config.ts', 'metro.config.js', 'package-lock.json'];

const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const within = (path) =>
  statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true }).map((file) => `${path}/${file}`)
    : [path];

installPackages();

// Written last by a build, so a build that was broken off is made again.
const built = changedAt('dist/web/index.html.gz');
if (SOURCES.flatMap(within).some((file) => changedAt(file) > built)) {
  console.log('Building the browser app…');
  execSync('node scripts/build-web.mjs', { stdio: 'inherit' });
}

const { tsImport } = await import('tsx/esm/api');
await tsImport('../service/serve.ts', import.meta.url);

// From a fresh checkout to the running app: installs packages, builds the browser app, starts the service.
import { execSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';

import { installPackages } from './install.mjs';

const SOURCES = [
  'src',
  'assets',
  'public',
  'index.ts',
  'app.config.ts',
  'metro.config.js',
  'package-lock.json',
];

const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0;
const within = (path) =>
  statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true }).map((file) => `${path}/${file}`)
    : [path];

installPackages();

// This file is made after Expo's part of the build, so an interrupted build is made again.
const built = changedAt('dist/web/index.html.gz');
if (SOURCES.flatMap(within).some((file) => changedAt(file) > built)) {
  console.log('Building the browser app…');
  execSync('node scripts/build-web.mjs', { stdio: ['ignore', 'ignore', 'inherit'] });
}

// The service runs in this process, so that Ctrl+C stops it.
const require = createRequire(import.meta.url);
require('tsx/cjs');
require('../service/serve.ts');

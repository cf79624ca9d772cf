// Finds files that import one another in a ring, for phones and for browsers. In a ring, a file may run
// before what it imports. ESLint has a rule for this, but takes minutes for so many files.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const files = new Set(
  ['src', 'service', 'e2e'].flatMap((folder) =>
    readdirSync(folder, { recursive: true })
      .filter((file) => /\.tsx?$/.test(file))
      .map((file) => join(folder, file)),
  ),
);

/** Imports that are loaded at run time. Those of types are not. */
const IMPORT =
  /^(?:import|export) (?!type )(?:([^;]*?) from )?'(\.[^']+)'|(?<!typeof )\bimport\('(\.[^']+)'\)/gm;
const isOnlyTypes = (names) => /^\{(\s*type \w+( as \w+)?,?)+\s*\}$/.test(names ?? '');

function importsOf(file, suffixes) {
  const found = readFileSync(file, 'utf8').matchAll(IMPORT);
  return [...found]
    .filter(([, names]) => !isOnlyTypes(names))
    .map(([, , name, later]) => join(dirname(file), name ?? later))
    .map((path) =>
      [path, ...suffixes.flatMap((suffix) => [`${path}${suffix}.ts`, `${path}${suffix}.tsx`])].find(
        (each) => files.has(each),
      ),
    )
    .filter(Boolean);
}

const rings = new Set();
for (const suffixes of [
  ['.native', ''],
  ['.web', ''],
]) {
  const done = new Set();
  const follow = (file, trail) => {
    const start = trail.indexOf(file);
    if (start >= 0) rings.add([...trail.slice(start), file].join('\n  → '));
    if (start >= 0 || done.has(file)) return;
    for (const next of importsOf(file, suffixes)) follow(next, [...trail, file]);
    done.add(file);
  };
  for (const file of files) follow(file, []);
}

for (const ring of rings) console.log(`These import one another:\n  ${ring}`);
process.exitCode = rings.size ? 1 : 0;

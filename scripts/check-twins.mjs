// TypeScript checks callers against x.ts only. This writes a project for `tsc -p .cache/twins` that
// checks whether each x.web.ts exports the same for browsers.
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';

const twins = readdirSync('src', { recursive: true }).filter((file) => /\.web\.tsx?$/.test(file));
const checks = twins.map((file, i) => {
  const browser = `../../src/${file.replace(/\.tsx?$/, '')}`;
  const phone = browser.replace(/\.web$/, '');
  return `import * as browser${i} from '${browser}';
import type * as phone${i} from '${phone}';
browser${i} satisfies typeof phone${i};
`;
});

mkdirSync('.cache/twins', { recursive: true });
writeFileSync('.cache/twins/twins.ts', checks.join(''));
writeFileSync(
  '.cache/twins/tsconfig.json',
  JSON.stringify({
    extends: '../../tsconfig.json',
    include: ['twins.ts', '../../src/platform/*.d.ts'],
    exclude: [],
  }),
);

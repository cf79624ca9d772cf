// Runs all checks, on a fresh machine too. Prints one line a step, and the output of failed steps.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';

import { expoEnv } from './expo-env.mjs';
import { installPackages } from './install.mjs';

installPackages();
const { findBrowser, installBrowser } = await import('./browser.mjs');
installBrowser();

const env = { ...expoEnv, CI: '1', NO_COLOR: '1' };
const failedSteps = [];
const tests = { passed: 0, failed: 0 };

/** The cores that may be used. A container often has fewer than its machine. */
function countCores() {
  const limits = '/sys/fs/cgroup/cpu.max';
  const [quota, period] = existsSync(limits) ? readFileSync(limits, 'utf8').split(' ') : [];
  return Math.min(availableParallelism(), Math.ceil(quota / period) || Infinity);
}
const cores = countCores();

/** Runs a command. `counts` are patterns that find the numbers of passed and failed tests in its output. */
async function step(name, command, counts) {
  const start = Date.now();
  const child = spawn(command, { shell: true, env, stdio: ['ignore', 'pipe', 'pipe'] });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => (output += text));
  }
  const code = await new Promise((resolve) => child.on('close', resolve));
  const seconds = ((Date.now() - start) / 1000).toFixed(1);
  console.log(`${code === 0 ? '✓' : '✗'} ${name} (${seconds} s)`);
  if (code !== 0) {
    console.log(output);
    failedSteps.push(name);
  }
  if (counts) {
    const [passed, failed] = counts.map((count) => Number(output.match(count)?.[1] ?? 0));
    tests.passed += passed;
    // A test file that fails to start reports no failed test, but must count as one.
    tests.failed += code === 0 ? failed : Math.max(failed, 1);
  }
}

// The whole-app tests run these builds on a fake phone, which reads plain JavaScript only. Releases have bytecode.
const bundle = (platform) =>
  `npx expo export --platform ${platform} --no-bytecode --no-minify --output-dir dist/${platform}`;

// Lint takes longest, on one core: the unit tests do not wait for it.
const linting = step('lint', 'npx eslint . --max-warnings 0');

const checks = [
  ['browser build', 'node scripts/build-web.mjs'],
  ['Android build', bundle('android')],
  ['iOS build', bundle('ios')],
  ['format', 'npx prettier --check --log-level warn .'],
  ['import rings', 'node scripts/check-rings.mjs'],
  ['types', 'npx tsc --noEmit'],
  [
    'types of the browser twins',
    'node scripts/check-twins.mjs && npx tsc --noEmit -p .cache/twins',
  ],
];
const runChecks = async () => {
  while (checks.length) await step(...checks.shift());
};
await Promise.all(Array.from({ length: cores }, runChecks));

const workers = Math.max(1, cores - 1);
await step('unit and screen tests', `npx jest --maxWorkers=${workers}`, [
  /^Tests:.*?(\d+) passed/m,
  /^Tests:.*?(\d+) failed/m,
]);

await linting;

rmSync('dist/failures', { recursive: true, force: true });
const { chromium } = await import('playwright-core');
const browser = await chromium.launchServer({ executablePath: findBrowser(), timeout: 60_000 });
env.BROWSER_SERVER = browser.wsEndpoint();
const files = readdirSync('e2e', { recursive: true }).filter((file) => file.endsWith('.test.ts'));
// Each test file needs about two cores, for its service and its browser pages.
const filesAtOnce = Math.max(1, Math.floor(cores / 2));
await step(
  'whole-app tests',
  `node --import tsx --test --test-reporter=spec --test-concurrency=${filesAtOnce} ${files.map((file) => `e2e/${file}`).join(' ')}`,
  [/^ℹ pass (\d+)/m, /^ℹ fail (\d+)/m],
);
await browser.close();

if (failedSteps.length) console.log(`\nFailed: ${failedSteps.join(', ')}`);
console.log(`${tests.passed} passed, ${tests.failed} failed`);
process.exit(failedSteps.length ? 1 : 0);

// Every check there is, on a fresh machine too. Prints a line a step, and what a failed step said.
import { spawn } from 'node:child_process';
import { readdirSync, rmSync } from 'node:fs';

import { expoEnv } from './expo-env.mjs';
import { installPackages } from './install.mjs';

installPackages();
const { findBrowser, installBrowser } = await import('./browser.mjs');
installBrowser();

const env = { ...expoEnv, CI: '1', NO_COLOR: '1' };
const failedSteps = [];
const tests = { passed: 0, failed: 0 };

/** Runs a command; `counts` find the numbers of passed and failed tests in what it prints. */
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
    // A file that cannot even start holds no test that fails.
    tests.failed += code === 0 ? failed : Math.max(failed, 1);
  }
}

const bundle = (platform) => `npx expo export --platform ${platform} --output-dir dist/${platform}`;

await Promise.all([
  step('types', 'npx tsc --noEmit'),
  step('types of the browser twins', 'node scripts/check-twins.mjs && npx tsc --noEmit -p .cache/twins'),
  step('lint', 'npx eslint . --max-warnings 0'),
  step('browser build', 'node scripts/build-web.mjs'),
  step('Android build', bundle('android')),
  step('iOS build', bundle('ios')),
]);

await step('unit and screen tests', 'npx jest', [/^Tests:.*?(\d+) passed/m, /^Tests:.*?(\d+) failed/m]);

rmSync('dist/failures', { recursive: true, force: true });
const { chromium } = await import('playwright-core');
const browser = await chromium.launchServer({ executablePath: findBrowser() });
env.BROWSER_SERVER = browser.wsEndpoint();
const files = readdirSync('e2e').filter((file) => file.endsWith('.test.ts'));
await step(
  'whole-app tests',
  `node --import tsx --test --test-reporter=spec ${files.map((file) => `e2e/${file}`).join(' ')}`,
  [/^ℹ pass (\d+)/m, /^ℹ fail (\d+)/m],
);
await browser.close();

if (failedSteps.length) console.log(`\nFailed: ${failedSteps.join(', ')}`);
console.log(`${tests.passed} passed, ${tests.failed} failed`);
process.exit(failedSteps.length ? 1 : 0);

import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { type TestContext, after } from 'node:test';
import { type Page, chromium } from 'playwright-core';

import { findBrowser } from '../scripts/browser.mjs';
import { DEMO_PASSWORD } from '../service/seed';
import { createWebServer } from '../service/server';

// Each test file is a process of its own, with its own service. The browser is everybody's when
// `npm test` started one.
const shared = process.env.BROWSER_SERVER;
const browser = shared
  ? chromium.connect(shared)
  : chromium.launch({ executablePath: findBrowser() });
const server = createWebServer().listen(0);
export const address = `http://localhost:${(server.address() as AddressInfo).port}`;

after(async () => {
  await (await browser).close();
  server.close().closeAllConnections();
});

/**
 * Opens the app as a new visitor on a phone. An error that the app lets slip fails the test; a
 * failed test leaves a picture in `dist/failures`.
 */
export async function openApp(t: TestContext, path = '/'): Promise<Page> {
  const context = await (await browser).newContext({
    baseURL: address,
    locale: 'fr-FR',
    timezoneId: 'Indian/Antananarivo',
    viewport: { width: 390, height: 844 },
  });
  context.setDefaultTimeout(15_000);
  const page = await context.newPage();
  const errors: Error[] = [];
  context.on('weberror', (event) => errors.push(event.error()));
  t.after(async () => {
    // Node.js 20 has `passed`, its types do not.
    if (!(t as { passed?: boolean }).passed) {
      const file = t.name.replace(/[^\p{L}\p{N}]+/gu, '-');
      await page.screenshot({ path: `dist/failures/${file}.png` });
    }
    await context.close();
    assert.deepEqual(errors, []);
  });
  await page.goto(path);
  return page;
}

/** Signs in with one of the demo accounts, such as "034 00 000 01", from the app's first page. */
export async function signIn(page: Page, phone: string): Promise<void> {
  const phoneField = page.getByRole('textbox', { name: 'Numéro de téléphone' });
  const skipIntroduction = page.getByRole('button', { name: 'Passer' }).first();
  await phoneField.or(skipIntroduction).waitFor();
  if (await skipIntroduction.isVisible()) await skipIntroduction.click();

  await phoneField.fill(phone);
  await page.getByRole('textbox', { name: 'Mot de passe' }).fill(DEMO_PASSWORD);
  await page.getByRole('button', { name: 'Se connecter' }).click();
  await phoneField.waitFor({ state: 'hidden' });
}

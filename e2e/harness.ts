import assert from 'node:assert/strict';
import type { AddressInfo } from 'node:net';
import { type TestContext, after } from 'node:test';
import { type Page, chromium } from 'playwright-core';

import { findBrowser } from '../scripts/browser.mjs';
import { DEMO_PASSWORD } from '../service/auth/passwords';
import { createWebServer } from '../service/server';
import type { SignIn } from '../src/api/auth';

/** Nothing waits this long unless it fails, or the machine is busy with other work. */
const PATIENCE = 60_000;

// Each test file is a process of its own, with its own service. The browser is everybody's when
// `npm test` started one.
const shared = process.env.BROWSER_SERVER;
const browser = shared
  ? chromium.connect(shared)
  : chromium.launch({ executablePath: findBrowser(), timeout: PATIENCE });
const server = createWebServer().listen(0);
export const address = `http://localhost:${(server.address() as AddressInfo).port}`;

after(async () => {
  await (await browser).close();
  server.close().closeAllConnections();
});

interface Phone {
  /** What its camera sees: a JPEG file named ".mjpeg". */
  camera?: string;
  /** Nobody has signed in on it yet: the app will greet whoever does. */
  isNew?: boolean;
  /** Where its clock stands; Madagascar's zone unless said. */
  timeZone?: string;
}

const GREETED = [{ name: 'tezi_first_login_done', value: '1' }];

/** The camera is part of how a browser starts: a phone with one has its own. */
const withCamera = (picture: string) =>
  chromium.launch({
    executablePath: findBrowser(),
    timeout: PATIENCE,
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${picture}`,
    ],
  });

/**
 * Opens the app on a phone, signed out. An error that the app lets slip fails the test; a
 * failed test leaves a picture in `dist/failures`.
 */
export async function openApp(
  t: TestContext,
  path = '/',
  { camera, isNew, timeZone = 'Indian/Antananarivo' }: Phone = {},
): Promise<Page> {
  const own = camera && (await withCamera(camera));
  const context = await (own || (await browser)).newContext({
    baseURL: address,
    locale: 'fr-FR',
    timezoneId: timeZone,
    viewport: { width: 390, height: 844 },
    storageState: {
      cookies: [],
      origins: [{ origin: address, localStorage: isNew ? [] : GREETED }],
    },
  });
  context.setDefaultTimeout(PATIENCE);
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
    if (own) await own.close();
    assert.deepEqual(errors, []);
  });
  await page.goto(path);
  return page;
}

/**
 * Signs in from the app's first page, with the password of the demo accounts such as
 * "034 00 000 01". A refused sign-in stays on the page.
 */
export async function signIn(page: Page, phone: string, password = DEMO_PASSWORD): Promise<void> {
  const phoneField = page.getByRole('textbox', { name: 'Numéro de téléphone' });
  const skipIntroduction = page.getByRole('button', { name: 'Passer' }).first();
  await phoneField.or(skipIntroduction).waitFor();
  if (await skipIntroduction.isVisible()) await skipIntroduction.click();

  await phoneField.fill(phone);
  await page.getByRole('textbox', { name: 'Mot de passe' }).fill(password);
  const answer = page.waitForResponse(/\/api\/auth\/login/);
  await page.getByRole('button', { name: 'Se connecter' }).click();
  if ((await answer).ok()) await phoneField.waitFor({ state: 'hidden' });
}

/** Counts the times of day that a page writes from now on: each message writes its own when it is drawn. */
export async function countTimesDrawn(page: Page): Promise<() => Promise<number>> {
  await page.evaluate(() => {
    const { prototype } = Intl.DateTimeFormat;
    const { get } = Object.getOwnPropertyDescriptor(prototype, 'format')!;
    Object.defineProperty(prototype, 'format', {
      get(this: Intl.DateTimeFormat) {
        if (this.resolvedOptions().hour) document.body.dataset.drawn += '.';
        return get!.call(this);
      },
    });
    document.body.dataset.drawn = '';
  });
  return () => page.evaluate(() => document.body.dataset.drawn!.length);
}

async function post(path: string, body: object) {
  const answer = await fetch(address + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  return answer.json();
}

/** What happens outside the app: the phone network, other members. */
export const demo = {
  sms: async (phone: string): Promise<string> => {
    const answer = await fetch(`${address}/demo/sms?phone=${encodeURIComponent(phone)}`);
    return (await answer.json()).code;
  },
  emit: (to: string, event: string, payload: object) => post('/demo/emit', { to, event, payload }),
  /** The session of another member, for requests in their name. */
  signIn: async (phone: string, password = DEMO_PASSWORD): Promise<SignIn> =>
    (await post('/api/auth/login', { phone, password })).data,
};

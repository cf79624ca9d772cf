import assert from 'node:assert/strict';
import { type TestContext, after } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import { type Locator, type Page, chromium } from 'playwright-core';

import { findBrowser } from '../scripts/browser.mjs';
import { DEMO_PASSWORD } from '../service/auth/passwords';
import { address, demo } from './service';

export { address, demo };

/** Milliseconds. Long, since machines may be busy; only a failing test waits for all of it. */
const PATIENCE = 60_000;

// `npm test` starts one browser for all test files.
const shared = process.env.BROWSER_SERVER;
const browser = shared
  ? chromium.connect(shared)
  : chromium.launch({ executablePath: findBrowser(), timeout: PATIENCE });

after(async () => (await browser).close());

interface Phone {
  /** The path of the picture before its camera: a JPEG file named ".mjpeg". */
  camera?: string;
  /** Nobody has signed in on this phone before, so the app will greet the member. */
  isNew?: boolean;
  timeZone?: string;
}

const GREETED = [{ name: 'tezi_first_login_done', value: '1' }];

/** Chromium takes the camera's picture as a start option, so a phone with a camera needs its own browser. */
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
 * Opens the app on a phone, signed out. An uncaught error in the app fails the test. A failed test
 * leaves a screenshot in `dist/failures`.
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
    // On a busy machine a press misses what still moves.
    reducedMotion: 'reduce',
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
    // The types for Node.js 20 lack `passed`.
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
 * Signs in from the app's first page, by default with the demo accounts' password. A refused sign-in
 * stays on the page.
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

export async function staysAboveKeyboard(page: Page, field: Locator): Promise<void> {
  await page.setViewportSize({ width: 360, height: 640 });
  await field.click();
  await page.setViewportSize({ width: 360, height: 350 });
  await page.waitForFunction(
    (typedIn) => {
      const { left, bottom } = typedIn!.getBoundingClientRect();
      return document.elementFromPoint(left + 20, bottom - 4) === typedIn;
    },
    await field.elementHandle(),
  );
}

/** Repeats `act`, since events are lost until the other phone has opened its real-time channel. */
export async function repeatUntil(isSeen: Promise<unknown>, act: () => Promise<unknown>) {
  let isOver = false;
  const end = isSeen.finally(() => (isOver = true));
  while (!isOver) {
    await act();
    await Promise.race([end, pause(500)]);
  }
}

/** Counts how many messages a page draws from now on, by the time of day that each of them formats. */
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

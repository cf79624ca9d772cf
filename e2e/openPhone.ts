import type { TestContext } from 'node:test';
import type { Page } from 'playwright-core';

import { cameraFile, holdBefore } from './cameraPicture';
import { openApp, signIn } from './harness';

const NOTHING = Buffer.from('<svg width="640" height="480"/>');

/** Opens the app for a signed-in member whose camera can scan codes from other members' screens. */
export async function openPhone(t: TestContext, number: string) {
  const camera = cameraFile(number);
  const page = await openApp(t, '/', { camera });
  await signIn(page, `034 00 000 ${number}`);
  const press = (name: string | RegExp, on = page) =>
    on.getByRole('button', { name, exact: true }).click();
  return {
    page,
    press: (name: string | RegExp) => press(name),
    shows: (text: string) => page.getByText(text, { exact: true }).waitFor(),
    showLoans: () => page.getByRole('tab', { name: 'Mes livres' }).click(),
    openQuickAction: async (name: RegExp) => {
      await press("Ouvrir le menu d'actions rapides");
      await press(name);
    },
    /** Presses `open`, which starts the camera, and scans the code on another phone's screen. */
    scan: async (other: Page, open: string | RegExp) => {
      await other.getByRole('img', { name: 'QR code' }).locator('svg').waitFor();
      await holdBefore(camera, await other.screenshot());
      await press(open);
      await page.getByText('Confirmé !').waitFor();
      await press(/^Terminer/);
      // The next page with a camera would read the same code again.
      await holdBefore(camera, NOTHING);
      await press('Annuler', other);
    },
  };
}

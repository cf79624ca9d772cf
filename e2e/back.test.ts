/*
 * Checks how the app deals with the browser's Back and with the keyboard's focus. The first test
 * stacks two layers over a page and goes back through them one at a time. The others move by Tab,
 * Enter and Escape and look at which element has the focus, after a page, a sheet or a change of
 * tab. They rely on the order of the buttons on the page, since Tab goes from one to the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

test("the browser's Back closes what lies over the page, and only then leaves the page", async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  await page.getByRole('button', { name: /^Filtrer par Genre/ }).click();
  const sheet = page.getByText('Policier', { exact: true });
  await sheet.waitFor();
  // No finger could press this button beneath the sheet. It serves to open a second layer.
  await page.getByLabel("Ouvrir le menu d'actions rapides").dispatchEvent('click');
  const menu = page.getByText('Actions rapides', { exact: true });
  await menu.waitFor();

  // `commit` is enough here, as the lines after each step back do their own waiting.
  await page.goBack({ waitUntil: 'commit' });
  await menu.waitFor({ state: 'hidden' });
  // One step back closes the upper layer only. The second closes the sheet and stays on the
  // catalogue, and the third leaves for the home page.
  await sheet.waitFor();
  await page.goBack({ waitUntil: 'commit' });
  await sheet.waitFor({ state: 'hidden' });
  await page.waitForURL('/catalogue');
  await page.goBack({ waitUntil: 'commit' });
  await page.waitForURL('/home');
});

test('the keyboard comes back to where it was on the page', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  const book = page.getByRole('button', { name: /^Cyrano de Bergerac par/ });
  // Cyrano's button comes right after this one, so a single Tab reaches it as a member's keyboard
  // would.
  await page.getByRole('button', { name: 'Voir le résumé de Les Misérables' }).focus();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name: 'Cyrano de Bergerac' }).waitFor();
  // The first stop on the book's page leads back to the catalogue.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page.waitForURL('/catalogue');
  // `and` wants one element that is both this button and the focused one. Waiting leaves the app
  // time to move the focus.
  await book.and(page.locator(':focus')).waitFor();
});

test('the keyboard comes back from a sheet that takes it for its field', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 05');
  await page.getByLabel("Ouvrir le menu d'actions rapides").click();
  await page.getByRole('button', { name: /^Dashboard/ }).click();
  await page.getByRole('button', { name: "J'ai compris" }).click();
  await page.getByRole('button', { name: /^À valider/ }).click();
  // A locator is looked up anew at each use, so it still finds the button after the sheet has
  // closed.
  const reject = page.getByRole('button', { name: /^Rejeter / }).first();
  await page
    .getByRole('button', { name: /^Approuver / })
    .first()
    .focus();
  // From 'Approuver' the next stop is 'Rejeter' of the same entry.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await page
    .getByRole('textbox', { name: /^Motif du rejet/ })
    .and(page.locator(':focus'))
    .waitFor();
  await page.keyboard.press('Escape');
  await reject.and(page.locator(':focus')).waitFor();
});

test("a tab behind another is out of the keyboard's reach, and Home comes back at its top", async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByText('Livre du jour').waitFor();
  // A handle keeps this very element, so the checks below hold only if the home tab stays in the
  // document behind the other.
  const greeting = await page.getByText(/pour de nouvelles aventures$/).elementHandle();
  // Compares the element's top with that of the window: a greeting at 100 that scrolls by 1500
  // ends at -1400 and is out of view. A hidden element measures 0 and counts as out of view too.
  const isInView = (wanted: boolean) =>
    page.waitForFunction(
      ([element, isWanted]) => element!.getBoundingClientRect().y > 0 === isWanted,
      [greeting, wanted] as const,
    );
  // The wheel scrolls what lies under the pointer, so the pointer goes over the page first.
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 1500);
  await isInView(false);

  // The bar of tabs is moving away from the pointer.
  await page.getByRole('tab', { name: 'Catalogue' }).press('Enter');
  await page.getByRole('button', { name: 'Voir le résumé de Les Misérables' }).waitFor();
  for (let presses = 0; presses < 20; presses += 1) {
    await page.keyboard.press('Tab');
    // Checked after each press, since the focus could pass through a hidden tab and come out
    // again.
    assert.equal(await page.locator('[aria-hidden="true"] :focus').count(), 0);
  }
  await page.getByRole('tab', { name: 'Tranokely' }).click();
  await isInView(true);
});

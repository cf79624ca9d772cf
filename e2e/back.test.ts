import { test } from 'node:test';

import { openApp, signIn } from './harness';

test("the browser's Back closes what lies over the page, and only then leaves the page", async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  await page.getByRole('button', { name: /^Filtrer par Genre/ }).click();
  const sheet = page.getByText('Policier', { exact: true });
  await sheet.waitFor();
  // Out of a finger's reach beneath the sheet, but it gives a second layer.
  await page.getByLabel("Ouvrir le menu d'actions rapides").dispatchEvent('click');
  const menu = page.getByText('Actions rapides', { exact: true });
  await menu.waitFor();

  await page.goBack({ waitUntil: 'commit' });
  await menu.waitFor({ state: 'hidden' });
  await sheet.waitFor();
  await page.goBack({ waitUntil: 'commit' });
  await sheet.waitFor({ state: 'hidden' });
  await page.waitForURL('/catalogue');
  await page.goBack({ waitUntil: 'commit' });
  await page.waitForURL('/home');
});

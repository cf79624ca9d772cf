import { test } from 'node:test';

import { openApp, signIn } from './harness';

test('a visitor passes the introduction, signs in, and is still signed in after a reload', async (t) => {
  const page = await openApp(t);
  await page.getByRole('button', { name: 'Passer' }).first().click();
  await page.getByRole('heading', { name: 'Connexion' }).waitFor();

  await signIn(page, '034 00 000 01');
  const tab = page.getByRole('tab', { name: 'Catalogue' });
  await tab.waitFor();
  await page.reload();
  await tab.waitFor();
});

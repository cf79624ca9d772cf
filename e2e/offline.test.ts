import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

const BOOK = '/book/b0000000-0000-4000-8000-000000000007';

test('a request made without a connection leaves once, after the app was closed and opened', async (t) => {
  const page = await openApp(t);
  const phone = page.context();
  await signIn(page, '034 00 000 01');
  await page.goto(BOOK);
  await page.getByRole('button', { name: /^Demander l'emprunt de/ }).click();
  // Requests fail, but the phone still believes that it is online.
  await phone.route('**/api/**', (route) => route.abort());
  await page.getByRole('button', { name: "Envoyer la demande d'emprunt" }).click();
  await page.getByText(/^Demande enregistrée hors-ligne/).waitFor();
  // Offline before the page closes: closing it releases requests that the route above still holds.
  await phone.setOffline(true);
  await page.close();
  await phone.unroute('**/api/**');

  // An installed app starts without a network. To do the same, the browser gets the app's files here.
  await phone.route(/^(?!.*\/api\/)/, (route) => {
    const { pathname } = new URL(route.request().url());
    return route.fulfill({ path: `dist/web${pathname === '/' ? '/index.html' : pathname}` });
  });
  let sent = 0;
  phone.on('request', (request) => {
    if (request.url().endsWith('/api/borrows')) sent += 1;
  });
  const reopened = await phone.newPage();
  await reopened.goto('/');
  await reopened.getByText('Mode hors-ligne').waitFor();
  assert.equal(sent, 0);

  await phone.unrouteAll({ behavior: 'wait' });
  const answer = reopened.waitForResponse(/\/api\/borrows$/);
  await phone.setOffline(false);
  assert.equal((await (await answer).json()).success, true);
  await reopened.goto(BOOK);
  await reopened.getByText(/^Vous avez déjà demandé ce livre/).waitFor();
  assert.equal(sent, 1);
});

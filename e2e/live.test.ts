import { test } from 'node:test';

import { address, demo, openApp, repeatUntil, signIn } from './harness';

test('notifications arrive by themselves, and a cut connection is told', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.goto('/books-nearby');
  const bell = page.getByRole('button', { name: /^Notifications, \d+ non lues/ });
  await bell.waitFor();
  const before = parseInt((await bell.getAttribute('aria-label'))!.replace(/\D+/, ''), 10);

  const hasGrown = page.waitForFunction((count) => {
    const label = document.querySelector('[aria-label^="Notifications,"]')?.ariaLabel ?? '';
    return parseInt(label.replace(/\D+/, ''), 10) > count;
  }, before);
  await repeatUntil(hasGrown, () => demo.emit('034 00 000 01', 'notification:new', {}));

  await page.context().setOffline(true);
  await page.getByText('Mode hors-ligne').waitFor();
  await page.context().setOffline(false);
  await page.getByText('Mode hors-ligne').waitFor({ state: 'detached' });
});

test('a tab is still there when its badge has changed under another page', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 02');
  await page.getByRole('tab', { name: 'Mes livres' }).click();
  await page.getByText('Demandes reçues (2)').waitFor();
  await page.getByRole('button', { name: /^Notifications, / }).click();

  const { accessToken } = await demo.signIn('034 00 000 01');
  const headers = { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' };
  const found = await (await fetch(`${address}/api/books?search=Candide`, { headers })).json();
  const body = JSON.stringify({ bookUuid: found.data[0].uuid, dueDays: 14 });
  await fetch(`${address}/api/borrows`, { method: 'POST', headers, body });
  await page
    .getByText(/aimerait lire.*Candide/)
    .first()
    .waitFor();
  await page.getByRole('button', { name: 'Retour' }).click();
  await page.getByText('Demandes reçues (3)').waitFor();
});

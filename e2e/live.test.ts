import { test } from 'node:test';

import { demo, openApp, signIn } from './harness';

test('notifications arrive by themselves, and a cut connection is told', async (t) => {
  const page = await openApp(t, '/books-nearby');
  await signIn(page, '034 00 000 01');
  await page.goto('/books-nearby');
  const bell = page.getByRole('button', { name: /^Notifications,/ });
  const unread = async () => Number((await bell.getAttribute('aria-label'))?.match(/\d+/)?.[0]);
  await page.waitForFunction(() => /\d/.test(document.body.innerHTML));
  await bell.waitFor();
  const before = await unread();
  await demo.emit('034 00 000 01', 'notification:new', {});
  await page.getByRole('button', { name: `Notifications, ${before + 1} non lues` }).waitFor();

  await page.context().setOffline(true);
  await page.getByText('Mode hors-ligne').waitFor();
  await page.context().setOffline(false);
  await page.getByText('Mode hors-ligne').waitFor({ state: 'detached' });
});

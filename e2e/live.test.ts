import { test } from 'node:test';

import { demo, openApp, signIn } from './harness';

test('notifications arrive by themselves, and a cut connection is told', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.goto('/books-nearby');
  const bell = page.getByRole('button', { name: /^Notifications, \d+ non lues/ });
  await bell.waitFor();
  const before = parseInt((await bell.getAttribute('aria-label'))!.replace(/\D+/, ''), 10);

  // Sent repeatedly, since events are lost until the phone has opened its real-time channel.
  const knocking = setInterval(() => void demo.emit('034 00 000 01', 'notification:new', {}), 500);
  t.after(() => clearInterval(knocking));
  await page.waitForFunction((count) => {
    const label = document.querySelector('[aria-label^="Notifications,"]')?.ariaLabel ?? '';
    return parseInt(label.replace(/\D+/, ''), 10) > count;
  }, before);

  await page.context().setOffline(true);
  await page.getByText('Mode hors-ligne').waitFor();
  await page.context().setOffline(false);
  await page.getByText('Mode hors-ligne').waitFor({ state: 'detached' });
});

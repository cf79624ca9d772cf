import assert from 'node:assert/strict';
import { test } from 'node:test';

import { address, demo, openApp, signIn } from './harness';

test('a member goes through their notifications', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  const card = (name: RegExp) => page.getByRole('button', { name }).first();
  const unread = page.getByRole('button', { name: /, non lue/ });
  const filter = (label: string) => page.getByRole('button', { name: `Filtrer : ${label}` });
  /** The number on a filter, after waiting until its list has as many unread notifications. */
  const countUnder = async (label: string) => {
    await filter(label).click();
    await filter('Toutes').and(page.locator('[aria-pressed="false"]')).waitFor();
    const count = parseInt((await filter(label).innerText()).replace(/\D+/g, ''), 10);
    await unread.nth(count - 1).waitFor();
    assert.equal(await unread.count(), count, label);
    return count;
  };

  await page.goto('/notifications');
  await card(/^Demande d'ami, non lue/).waitFor();
  // Tall enough to show all unread notifications without scrolling.
  await page.setViewportSize({ width: 390, height: 3000 });
  const before = await countUnder('Non lues');
  const social = await countUnder('Social');
  await countUnder('Emprunts');

  // The invitation is answered in the list.
  await filter('Non lues').click();
  const requests = page.getByRole('button', { name: /^Demande d'ami, non lue/ });
  await page.getByRole('button', { name: 'Accepter' }).first().click();
  await page.getByText("Demande d'ami acceptée.").waitFor();
  await requests.waitFor({ state: 'detached' });
  assert.equal(await countUnder('Non lues'), before - 1);
  assert.equal(await countUnder('Social'), social - 1);

  // News from another member appears without a reload.
  await page.setViewportSize({ width: 390, height: 844 });
  const { user } = await demo.signIn('034 00 000 01');
  const { accessToken } = await demo.signIn('034 00 000 02');
  await fetch(`${address}/api/messages/${user.uuid}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' },
    body: JSON.stringify({ content: 'Je suis en bas de chez toi' }),
  });
  const news = card(/^Nouveau message, non lue — .* — Je suis en bas/);
  await news.waitFor();

  // A swipe uncovers the delete button. A tap on the moved row covers it again, and opens nothing.
  const { x, y } = (await news.boundingBox())!;
  const remove = page.getByRole('button', { name: /^Supprimer la notification/ });
  await page.mouse.move(x + 200, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 100, y + 20, { steps: 5 });
  await page.mouse.up();
  await remove.waitFor();
  await page.mouse.click(x + 100, y + 20);
  await remove.waitFor({ state: 'detached' });

  // The notification's page must open at once, not only when the app gives up waiting for the service.
  const reading = /\/api\/notifications\/\d+\/read$/;
  await page.route(reading, () => new Promise(() => {}));
  const givenUp = page.waitForEvent('requestfailed', (request) => reading.test(request.url()));
  const opened = page.waitForURL(/\/conversation\//).then(() => 'opened');
  await news.click();
  assert.equal(await Promise.race([opened, givenUp]), 'opened');
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { countTimesDrawn, openApp, repeatUntil, signIn } from './harness';

const write = async (page: Page, text: string) => {
  await page.getByRole('textbox', { name: /^Message à/ }).fill(text);
  await page.getByRole('button', { name: /^Envoyer le message à/ }).click();
};
/** The bubble with this text. Its label begins with the author. */
const bubble = (page: Page, text: string) => page.getByRole('button', { name: `: ${text}` });

test('two members write to each other, live, also after a time without a connection', async (t) => {
  const miora = await openApp(t);
  const tahina = await openApp(t);
  await signIn(miora, '034 00 000 01');
  await signIn(tahina, '034 00 000 02');
  await miora.goto('/conversation/a0000000-0000-4000-8000-000000000002');
  await tahina.goto('/conversation/a0000000-0000-4000-8000-000000000001');

  await repeatUntil(miora.getByText('Tahina Rakotomavo écrit…').waitFor(), () =>
    tahina.getByRole('textbox', { name: /^Message à/ }).press('a'),
  );
  await write(miora, 'Samedi, dix heures ?');
  await bubble(tahina, 'Samedi, dix heures ?').click({ button: 'right' });
  await tahina.getByRole('button', { name: 'Répondre' }).click();
  const timesDrawn = await countTimesDrawn(miora);
  await write(tahina, 'Parfait');
  await bubble(miora, 'Parfait, en réponse à Vous').waitFor();
  // One for the visible time, one for the spoken label. No other message was drawn again.
  assert.equal(await timesDrawn(), 2);
  await bubble(miora, 'Parfait, en réponse à Vous').click({ button: 'right' });
  await miora.getByRole('button', { name: 'Réagir' }).click();
  await miora.getByRole('button', { name: 'Réagir avec ❤️' }).click();
  await tahina.getByRole('button', { name: '❤️ 1 réaction' }).waitFor();

  await miora.context().setOffline(true);
  await miora.getByText('Mode hors-ligne').waitFor();
  await write(miora, 'Je suis dans le taxi-be');
  await miora.getByText('Message en file, sera envoyé à la reconnexion.').waitFor();
  await write(tahina, 'Tu es où ?');
  await miora.context().setOffline(false);
  await bubble(tahina, 'Je suis dans le taxi-be').waitFor();
  await bubble(miora, 'Tu es où ?').waitFor();
  await miora.getByRole('button', { name: /taxi-be.*(Envoyé|Lu)$/ }).waitFor();
  for (const page of [miora, tahina]) {
    assert.equal(await page.getByText('Je suis dans le taxi-be').count(), 1);
  }

  // The message arrives and comes back over the channel, but its answer is lost.
  const arrived = tahina.getByRole('button', { name: /: À samedi !.*Envoyé$/ });
  await tahina.route('**/api/messages/*', async (route) => {
    await route.fetch();
    await arrived.waitFor();
    await route.abort();
  });
  await write(tahina, 'À samedi !');
  await arrived.waitFor();
  await tahina.waitForFunction(() => !localStorage.tezi_offline_queue.includes('À samedi !'));
  await bubble(miora, 'À samedi !').waitFor();
  await miora.getByRole('button', { name: 'Retour à la liste des conversations' }).click();
  await miora.getByRole('button', { name: 'Actions rapides' }).click();
  await miora.getByRole('button', { name: 'Mes messages' }).click();
  await miora.getByRole('button', { name: /^Conversation avec Tahina(?!.*non lu)/ }).waitFor();
  assert.equal(await tahina.getByText('À samedi !').count(), 1);
});

test('a long conversation opens on its newest message, and grows above without a jump', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  const asked: string[] = [];
  page.on('request', (request) => {
    if (/\/api\/messages\/a0.*page=/.test(request.url())) asked.push(request.url());
  });
  await page.getByRole('button', { name: 'Actions rapides' }).click();
  await page.getByRole('button', { name: 'Mes messages' }).click();
  await page.getByRole('button', { name: /^Conversation avec Tahina/ }).click();
  await bubble(page, 'Tu passes samedi ?').waitFor();
  assert.equal(asked.length, 1);

  const rows = page.getByRole('button', { name: /^(Vous|Tahina Rakotomavo) : / });
  const oldest = page.locator(
    `[id="${await rows.first().evaluate((row) => row.closest('[id]')!.id)}"]`,
  );
  let answer = () => {};
  const isRead = new Promise<void>((resolve) => (answer = resolve));
  await page.route(/page=2/, (route) => isRead.then(() => route.continue()));
  // Not by the wheel, after which the list would still move.
  await oldest.locator('../..').evaluate((list) => list.scrollIntoView({ block: 'start' }));
  const place = await oldest.boundingBox();
  answer();
  await rows.nth(59).waitFor();
  assert.deepEqual(await oldest.boundingBox(), place);
});

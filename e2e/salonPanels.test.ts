import { test } from 'node:test';
import type { Page, WebSocketRoute } from 'playwright-core';

import { openApp, signIn } from './harness';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Gives the function that closes the page's live channel while `act` runs, once the page has joined a salon. */
async function interruptChannel(page: Page) {
  let mayOpen = Promise.resolve();
  let tellJoined: (channel: WebSocketRoute) => void;
  const joined = new Promise<WebSocketRoute>((resolve) => (tellJoined = resolve));
  await page.routeWebSocket(/socket\.io/, async (channel) => {
    await mayOpen;
    const service = channel.connectToServer();
    channel.onMessage((message) => {
      service.send(message);
      if (String(message).includes('salon:join')) tellJoined(channel);
    });
  });
  return async (act: () => Promise<unknown>) => {
    const channel = await joined;
    let end = () => {};
    mayOpen = new Promise((resolve) => (end = resolve));
    await channel.close();
    await act();
    end();
  };
}

test('two members of a salon vote live, quote and rate its book', async (t) => {
  const miora = await openApp(t);
  const tahina = await openApp(t);
  const withoutChannel = await interruptChannel(miora);
  await signIn(miora, '034 00 000 01');
  await signIn(tahina, '034 00 000 02');
  for (const page of [miora, tahina]) {
    await page.goto('/salon/5a000000-0000-4000-8000-000000000001');
    await openTab(page, 'Sondages');
  }

  await miora.getByText('2 · 67%').waitFor();
  await withoutChannel(() => {
    const isCounted = tahina.waitForResponse(/\/vote$/);
    return press(tahina, 'Voter pour Dimanche').then(() => isCounted);
  });
  await miora.getByText('4 votes').waitFor();
  await press(miora, 'Voter pour Dimanche');
  // The changed vote counts only once, on the other phone too.
  await tahina.getByText('3 · 75%').waitFor();
  await tahina.getByText('1 · 25%').waitFor();
  await tahina.getByRole('button', { name: 'Fermer le sondage' }).first().click();
  await miora.getByRole('button', { name: 'Option 2 : Dimanche — 3 vote(s), 75%' }).waitFor();

  await openTab(miora, 'Citations');
  await press(miora, 'Ajouter une citation');
  await miora.keyboard.type('Il y a toujours une page de plus.');
  await press(miora, 'Enregistrer la citation');
  await miora.getByText('Il y a toujours une page de plus.').waitFor();
  await openTab(tahina, 'Citations');
  await tahina.getByText('Il y a toujours une page de plus.').waitFor();

  await openTab(miora, 'Notes');
  await press(miora, 'Noter ce livre');
  await press(miora, '3 étoiles');
  await press(miora, 'Enregistrer ma note');
  await miora.getByText('Ma note : 3').waitFor();
  await openTab(tahina, 'Notes');
  await tahina.getByText('3 avis').waitFor();
  await tahina.getByText('4.0').waitFor();
});

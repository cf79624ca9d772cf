import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { openApp, signIn } from './harness';

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).first().click();
const shows = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).first().waitFor();

test('a stranger asks to join a private salon, is let in, promoted and excluded', async (t) => {
  const miora = await openApp(t);
  const voahirana = await openApp(t);
  await signIn(miora, '034 00 000 01');
  await signIn(voahirana, '034 00 000 03');

  await voahirana.goto('/corvane');
  await press(voahirana, 'Rejoindre Chez Miora');
  await shows(voahirana, 'Demande en attente pour le salon Chez Miora');

  await miora.goto('/notifications');
  await press(miora, /^Demande salon, non lue.*Voahirana/);
  await press(miora, /^Accepter Voahirana/);
  await miora.getByText(/^Voahirana.* a été invité au salon\.$/).waitFor();

  await press(voahirana, /^Salon Chez Miora/);
  await press(voahirana, "Accepter l'invitation");
  await press(voahirana, 'Voir les détails du salon Chez Miora');
  await voahirana.getByText('Membres (4)').waitFor();

  await press(miora, 'Voir les détails du salon Chez Miora');
  await press(miora, /^Promouvoir Voahirana/);
  await press(miora, 'Confirmer');
  await shows(miora, /^Rétrograder Voahirana/);
  await press(voahirana, 'Retour');
  await shows(voahirana, 'Gérer les membres du salon Chez Miora');

  await press(miora, /^Exclure Voahirana/);
  await miora.getByRole('button', { name: 'Exclure', exact: true }).click();
  await voahirana.getByText('Vous avez été retiré du salon.').waitFor();
  await miora.getByText('Membres (3)').waitFor();
  await voahirana.goto('/corvane');
  await shows(voahirana, 'Rejoindre Chez Miora');
});

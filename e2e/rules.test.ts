import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { openApp, signIn } from './harness';

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).first().click();
const shows = (page: Page, text: string | RegExp) => page.getByText(text).first().waitFor();

test('what is decided for everyone shows on the phone of a member who opens the app', async (t) => {
  const admin = await openApp(t);
  await signIn(admin, '034 00 000 06');

  await press(admin, "Ouvrir le menu d'actions rapides");
  await press(admin, /^Dashboard/);
  await press(admin, "J'ai compris");
  await press(admin, /^Feature flags/);
  await admin.getByPlaceholder('Lu par les membres').fill('Inventaire');
  await admin.getByRole('switch', { name: 'Emprunts en pause' }).click();
  await admin.getByRole('switch', { name: 'Emprunts en pause', checked: true }).waitFor();
  await press(admin, 'Retour au dashboard');

  await press(admin, /^Configuration/);
  await admin.getByLabel('Emprunts simultanés', { exact: true }).fill('9');
  await press(admin, 'Enregistrer Emprunts simultanés');
  await shows(admin, 'Paramètre enregistré.');
  await press(admin, 'Retour au dashboard');

  const member = await openApp(t);
  await signIn(member, '034 00 000 02');
  await shows(member, /^Les emprunts sont temporairement suspendus/);
  await shows(member, / \/ 9$/);

  // The association's card loads its data each time it is opened.
  await press(member, 'Informations Tezi Varandel');
  await shows(member, 'Quelques chiffres clés');
  await press(member, 'Fermer');
  await press(admin, /^Informations Tezi Varandel/);
  await admin.getByRole('textbox', { name: 'Téléphone' }).fill('034 55 555 55');
  await press(admin, 'Enregistrer');
  await shows(admin, 'Informations enregistrées.');
  await press(member, 'Informations Tezi Varandel');
  await shows(member, '034 55 555 55');
});

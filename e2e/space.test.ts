import { test } from 'node:test';

import { uuidOf } from '../service/demoValues';
import { openApp, signIn } from './harness';

test('what a relay member changes of the profile, others see', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 03');
  await page.getByRole('tab', { name: 'Espace' }).click();
  const button = (name: string | RegExp) => page.getByRole('button', { name });

  const gallery = page.waitForEvent('filechooser');
  await button(/^Modifier ma photo de profil/).click();
  await (await gallery).setFiles('assets/icon.png');
  await page.getByText('Photo mise à jour').waitFor();

  await button(/^Modifier mes horaires/).click();
  await page.getByRole('tab', { name: /^Mode horaires fixes/ }).click();
  await page.getByRole('checkbox', { name: 'Ouvrir le Sam' }).click();
  await button('Enregistrer mes horaires de disponibilité').click();
  await page.getByText('Sam 8h-17h', { exact: true }).waitFor();

  await button('Éditer mon profil').click();
  await page.getByLabel('Bio', { exact: true }).fill('Sonnez deux fois.');
  await button('Choisir un display name').click();
  await page.getByLabel(/^Choisir Razafimandimby Voahirana/).click();
  await button('Enregistrer les modifications du profil').click();
  await page.getByText('Profil mis à jour').waitFor();

  // Offline before the code that draws QR codes was ever loaded.
  await page.context().setOffline(true);
  await button('Partager mon profil par QR code').click();
  await page.getByText(/^Le code s’affichera/).waitFor();
  await page.context().setOffline(false);
  await page.getByRole('img', { name: 'QR code' }).waitFor();

  const reader = await openApp(t);
  await signIn(reader, '034 00 000 01');
  await reader.goto(`/profile/${uuidOf('a', 3)}`);
  await reader.getByText('Sonnez deux fois.').waitFor();
  await reader.getByText('Razafimandimby Voahirana').first().waitFor();
  await reader.goto('/find-relay');
  await reader.getByRole('tab', { name: /Membres/ }).click();
  await reader.getByText('Sam 8h-17h').waitFor();
});

test('the error of a field just above the buttons of the profile form comes into view', async (t) => {
  const page = await openApp(t);
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn(page, '034 00 000 04');
  await page.getByRole('tab', { name: 'Espace' }).click();
  await page.getByRole('button', { name: 'Éditer mon profil' }).click();
  const pseudo = page.getByLabel('Pseudo (visible publiquement)');
  await pseudo.evaluate((field) => field.scrollIntoView({ block: 'end' }));
  await pseudo.fill('ab');
  const error = page.getByRole('alert').filter({ hasText: /^3 à 50 caractères/ });
  await page.waitForFunction(
    (text) => {
      const { left, bottom } = text!.getBoundingClientRect();
      return text!.contains(document.elementFromPoint(left + 5, bottom - 5));
    },
    await error.elementHandle(),
  );
});

import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { openApp, signIn, staysAboveKeyboard } from './harness';

async function signOut(page: Page) {
  await page.getByRole('tab', { name: 'Réglages' }).click();
  await page.getByRole('button', { name: "Se déconnecter de l'application" }).click();
  await page.getByRole('button', { name: 'Se déconnecter', exact: true }).click();
}

test('a member signs in, stays signed in and signs out', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01', 'faux');
  await page.getByText(/incorrect/).waitFor();
  await signIn(page, '034 00 000 01');
  await page.getByRole('tab', { name: 'Espace' }).click();
  await page.reload();
  await page.getByRole('tab', { name: 'Espace', selected: true }).waitFor();
  await signOut(page);
  await page.getByRole('heading', { name: 'Connexion', exact: true }).waitFor();
});

test('the field that is typed in stays in sight above a small phone’s keyboard', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01', 'faux');
  await staysAboveKeyboard(page, page.getByRole('textbox', { name: 'Mot de passe' }));
});

test('a tab whose session another tab has ended asks for a sign-in', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  const other = await page.context().newPage();
  await other.goto('/');
  await other.getByRole('tab', { name: 'Espace' }).click();
  await signOut(other);
  await page.getByRole('heading', { name: 'Connexion', exact: true }).waitFor();

  await signIn(page, '034 00 000 02');
  await other.getByRole('heading', { name: 'Connexion', exact: true }).waitFor();
  await signIn(other, '034 00 000 03');
  await page.getByRole('heading', { name: 'Connexion', exact: true }).waitFor();
});

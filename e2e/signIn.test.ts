import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page, Route } from 'playwright-core';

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

test('what a member has begun on a slow network never lands with the next one on the phone', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  const sendPhoto = async (path: string, button: string | RegExp) => {
    const chooser = page.waitForEvent('filechooser');
    const leaving = new Promise<Route>((resolve) => void page.route(path, resolve, { times: 1 }));
    await page.getByRole('button', { name: button }).click();
    await (await chooser).setFiles('docs/app.png');
    return leaving;
  };
  await page.goto('/salon/5a000000-0000-4000-8000-000000000001');
  const toSalon = await sendPhoto('**/attachments', 'Joindre une image');
  await page.getByRole('button', { name: 'Retour' }).click();
  await page.getByRole('tab', { name: 'Espace' }).click();
  const ofProfile = await sendPhoto('**/me/avatar', /^Modifier ma photo de profil/);
  await signOut(page);
  await signIn(page, '034 00 000 02');

  const sent: string[] = [];
  page.on('request', (request) => sent.push(`${request.method()} ${request.url()}`));
  await toSalon.continue();
  await ofProfile.fulfill({ status: 401, json: { success: false } });
  await page.getByRole('tab', { name: 'Espace' }).click();
  await page.getByText('Tahina Rakotomavo').first().waitFor();
  assert.deepEqual(
    sent.filter((request) => /^POST.*(messages|avatar|refresh)/.test(request)),
    [],
  );
});

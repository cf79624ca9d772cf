/*
 * Plays account changes through on browser pages, where one page acts and another shows the
 * effect. Each `openApp` page has storage of its own and so counts as a separate device of the
 * member. The first test keeps two pages of one member side by side, and the second follows a
 * single page through a deactivation. The `demo` calls are awaited between presses, so the order
 * of the steps is part of what is tested.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { demo, openApp, signIn } from './harness';

const openSettings = async (page: Page) => {
  await page.getByRole('tab', { name: 'Espace' }).click();
  await page.getByRole('tab', { name: 'Réglages' }).click();
};
/**
 * Playwright refuses to click when several elements match, hence `last()`, which takes the latest
 * in the document. `exact` counts for strings only: 'Révoquer' doesn't match 'Révoquer la session
 * Linux — Safari'. Patterns have to anchor themselves.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click();
const isSignedOut = (page: Page) => page.getByRole('heading', { name: 'Connexion' }).waitFor();

test('a member signs other devices out, one by one and with a new password', async (t) => {
  const phone = '034 00 000 01';
  const page = await openApp(t);
  const other = await openApp(t);
  await signIn(page, phone);
  await signIn(other, phone);
  await openSettings(page);
  // Two of the three are the pages signed in above. The third session was there before.
  await page.getByText('3 appareils').waitFor();

  await press(page, 'Sessions appareils');
  // This only asks for confirmation. The dialog stays open while the other page starts to delete
  // the account, and 'Révoquer' below does the work.
  await press(page, 'Révoquer la session Linux — Safari');
  await openSettings(other);
  await press(other, /^Supprimer définitivement mon compte —/);
  await demo.passHour();
  await press(page, 'Révoquer');
  await page.getByText('Session révoquée.').waitFor();
  // The revoked phone is signed out, even in the middle of deleting the account.
  await isSignedOut(other);
  await signIn(other, phone);

  await demo.passHour();
  await page.reload();
  await openSettings(page);
  await press(page, 'Sessions appareils');
  // `nth` counts from 0, so this waits for a third session: 3, less the revoked one, plus the new
  // sign-in.
  await page.getByText('Expire le').nth(2).waitFor();
  assert.equal(await page.getByText('Cet appareil', { exact: true }).count(), 1);

  await press(page, 'Retour');
  await press(page, 'Changer mon mot de passe');
  await page.getByLabel('Mot de passe actuel', { exact: true }).fill('demo-1234');
  await page.getByLabel('Nouveau mot de passe', { exact: true }).fill('nouveau-77');
  await page.getByLabel('Confirmation du nouveau mot de passe').fill('nouveau-77');
  await press(page, 'Recevoir le code de confirmation par SMS');
  const code = page.getByLabel('Code de confirmation reçu par SMS');
  await code.waitFor();
  await demo.passHour();
  await code.fill(await demo.sms(phone));
  await press(page, 'Confirmer avec le code reçu');
  await page.getByText('1 appareil', { exact: true }).waitFor();
  await isSignedOut(other);
  // `signIn` also returns after a refusal, so the wait for the tab is what proves that the new
  // password works.
  await signIn(other, phone, 'nouveau-77');
  await other.getByRole('tab', { name: 'Espace' }).waitFor();

  await demo.passHour();
  await page.reload();
  // Succeeds only if the page that changed the password is still signed in after the reload.
  await openSettings(page);
});

test('a member without books closes the account, and is told nothing else', async (t) => {
  const phone = '034 00 000 76';
  const page = await openApp(t);
  await signIn(page, phone);
  await openSettings(page);
  await press(page, /^Désactiver temporairement mon compte/);
  await press(page, 'Désactiver');
  await page.getByLabel('Mot de passe pour confirmer la désactivation').fill('demo-1234');
  await demo.passHour();
  await press(page, 'Désactiver mon compte');
  // Both are awaited at once, so that the message cannot come and go while the test still waits
  // for the sign-in page.
  await Promise.all([
    page.getByText('Compte désactivé. Contactez le support pour le réactiver.').waitFor(),
    isSignedOut(page),
  ]);
  // `count` doesn't wait. It has a meaning only here, once the sign-in page is there.
  assert.equal(await page.getByText(/expiré/).count(), 0);
  // This sign-in is refused. The page stays where it is and gives the reason.
  await signIn(page, phone);
  await page
    .getByText(/désactivé/)
    .first()
    .waitFor();
});

/*
 * Runs an administrator's page and a member's page side by side, to check that decisions made on
 * the first show up on the second. The administrator works through the dashboard by `press`, and
 * `shows` waits for the outcome on either page. Where the member's page is neither reloaded nor
 * moved before a check, the change has to arrive by itself.
 */
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { openApp, signIn } from './harness';

/**
 * A string matches any part of a name, in any case. That is why short names are anchored patterns
 * below: 'Créer' would also match 'Créer un point relais', and `click` fails on two matches.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();
const shows = (page: Page, text: string) => page.getByText(text).first().waitFor();

const LATE = 'Andry Raharimanana';
const POINT = 'Librairie du Lac';

test('what a super-administrator decides reaches the member: a reminder, then a relay point of their own', async (t) => {
  const [admin, member] = [await openApp(t), await openApp(t)];
  await Promise.all([signIn(admin, '034 00 000 06'), signIn(member, '034 00 000 66')]);
  // The member waits on this page before the reminder is sent, so it has to appear there without a
  // reload.
  await member.goto('/notifications');

  await press(admin, "Ouvrir le menu d'actions rapides");
  await press(admin, /^Dashboard/);
  await press(admin, "J'ai compris");
  await press(admin, /^Rappels/);
  await press(admin, new RegExp(LATE));
  await press(admin, 'Notifier');
  await press(admin, 'In-app');
  await press(admin, /^Envoyer$/);
  await shows(admin, `${LATE} a été notifié`);
  await shows(member, 'Rappel de retour');

  await press(admin, 'Retour au dashboard');
  await press(admin, /^Points relais/);
  await press(admin, 'Créer un point relais');
  await admin.getByPlaceholder('Nom du point relais').fill(POINT);
  await press(admin, 'Choisir sur la carte');
  // The map lives in a frame of its own. Its pin shows that it is ready; the click then lands in
  // the middle of the frame and sets the position.
  await admin.frameLocator('iframe').locator('.pin').waitFor();
  await admin.locator('iframe').click();
  await press(admin, 'Confirmer cette position');
  await shows(admin, 'Coordonnées :');
  // Part of the name in lower case is enough to find the member.
  await admin.getByPlaceholder('Nom ou téléphone…').fill('andry raha');
  await press(admin, `Sélectionner ${LATE}`);
  await press(admin, /^Créer$/);
  await shows(member, 'Vous êtes membre-relais');

  await member.goto('/find-relay');
  await shows(member, POINT);
  await press(admin, `Désactiver ${POINT}`);
  await shows(admin, `${POINT} désactivé`);
  await member.reload();
  // Another relay point has to show first. On a page still loading, the wait for `POINT` to be
  // gone would succeed at once.
  await shows(member, 'Café des Jacarandas');
  await member.getByText(POINT, { exact: true }).waitFor({ state: 'detached' });
});

test('a suspended member reads why on the open phone, and is back when it ends', async (t) => {
  const [admin, member] = [await openApp(t), await openApp(t)];
  await Promise.all([signIn(admin, '034 00 000 05'), signIn(member, '034 00 000 02')]);
  await press(admin, "Ouvrir le menu d'actions rapides");
  await press(admin, /^Dashboard/);
  await press(admin, "J'ai compris");
  await press(admin, /^Suspendus :/);
  await admin.getByRole('tab', { name: 'Suspendre un membre' }).click();
  await admin.getByPlaceholder('Nom ou téléphone…').fill('tahina');
  await press(admin, 'Suspendre Tahina Rakotomavo');
  await admin.getByRole('radio', { name: 'Livre abîmé non déclaré' }).click();
  await press(admin, 'Confirmer la suspension');
  // The member's page was left alone since the sign-in, so the suspension and its reason reach it
  // while open.
  await shows(member, 'Livre abîmé non déclaré');

  await press(admin, 'Réactiver Tahina Rakotomavo');
  // Anchored, as the button pressed just before also starts with 'Réactiver'.
  await press(admin, /^Réactiver$/);
  await member.getByRole('tab', { name: /^Catalogue/ }).waitFor();
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { calendarDay, formatDateTime, formatTime } from '../src/utils/dates';
import { HOUR } from '../src/utils/durations';
import { demo, openApp, signIn, staysAboveKeyboard } from './harness';

/** The demo lets an hour pass before the meeting is over. */
const MEETING = Date.now() + HOUR / 2;

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).last().click();
const shows = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).last().waitFor();

async function openLivingBooks(page: Page, phone: string) {
  await signIn(page, phone);
  await page.goto('/community');
  await page.getByRole('tab', { name: /^Tezi Sarime/ }).click();
}

async function rate(page: Page, stars: string) {
  await press(page, 'Noter cette session');
  await press(page, stars);
  await press(page, 'Envoyer ma note');
  await shows(page, 'Merci pour votre note !');
}

test('a living book is booked, met and rated, at the same hour on both sides of the world', async (t) => {
  const [reader, owner] = await Promise.all([
    openApp(t, '/', { timeZone: 'America/New_York' }),
    openApp(t, '/', { timeZone: 'Asia/Tokyo' }),
  ]);
  await Promise.all([
    openLivingBooks(reader, '034 00 000 14'),
    openLivingBooks(owner, '034 00 000 04'),
  ]);

  await press(reader, /^Apprendre à lire à ma mère/);
  await press(reader, 'Réserver une session avec ce livre vivant');
  await reader.getByRole('textbox', { name: /^Date de la session/ }).fill(calendarDay(MEETING));
  await reader.getByRole('textbox', { name: /^Heure de la session/ }).fill(formatTime(MEETING));
  await press(reader, 'Téléphone');
  await press(reader, 'Confirmer la réservation');
  await shows(reader, 'En attente');
  await shows(reader, formatDateTime(MEETING));

  await press(owner, 'Mon livre');
  await shows(owner, formatDateTime(MEETING));
  await press(owner, 'Confirmer la session');

  // The reader's open page updates by itself.
  await press(reader, 'Afficher mon jeton QR de session');
  await press(reader, 'Fermer');
  await demo.passHour();
  await press(owner, 'Retour');
  await press(owner, 'Mon livre');
  await press(owner, 'Marquer comme terminée');
  await reader.getByRole('button', { name: 'Réserver une session avec ce livre vivant' }).waitFor();
  await rate(owner, '5 étoiles');

  await press(reader, 'Retour');
  await press(reader, 'Mon livre');
  await shows(reader, 'Tezi Sarime — Bientôt disponible');
  await press(reader, 'OK');
  await shows(reader, formatDateTime(MEETING - HOUR));
  await rate(reader, '4 étoiles');
});

test('the last field of a sheet stays in sight above a small phone’s keyboard', async (t) => {
  const page = await openApp(t);
  await openLivingBooks(page, '034 00 000 14');
  await press(page, /^Dix ans de pêche/);
  await press(page, 'Réserver une session avec ce livre vivant');
  await staysAboveKeyboard(page, page.getByRole('textbox', { name: 'Notes pour le livre vivant' }));
});

test('on a narrow phone, a title keeps its size beside a wide button', async (t) => {
  const page = await openApp(t);
  await page.setViewportSize({ width: 360, height: 640 });
  await openLivingBooks(page, '034 00 000 14');
  await page.getByRole('button', { name: 'Mon livre' }).waitFor();
  const title = page.getByRole('heading', { name: 'Communauté' }).getByText('Communauté');
  await page.waitForTimeout(500);
  assert.equal(await title.evaluate((text) => getComputedStyle(text).fontSize), '20px');
});

/*
 * Follows one event from its creation to its deletion, with an administrator and two members on
 * three pages. The administrator fills in the form, then the members compete for the single place,
 * and the administrator exports the list and deletes the event. Both members' pages are open
 * before either signs up, which the refusal of the second depends on.
 */
import assert from 'node:assert/strict';
import { text } from 'node:stream/consumers';
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { calendarDay } from '../src/utils/dates';
import { openApp, signIn } from './harness';

const [MIORA, TAHINA, ADMIN] = ['034 00 000 01', '034 00 000 02', '034 00 000 05'] as const;
const TITLE = 'Nuit blanche à Isoraka';

/**
 * `exact` tells 'Supprimer' from 'Supprimer définitivement cet événement'. Without `last()`, a
 * name that fits two buttons fails the test.
 */
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).click();

test('a member takes the last place of a new event, and another who tries reads so', async (t) => {
  const pages = await Promise.all([openApp(t), openApp(t), openApp(t)]);
  const [admin, miora, tahina] = pages as [Page, Page, Page];
  await Promise.all([signIn(admin, ADMIN), signIn(miora, MIORA), signIn(tahina, TAHINA)]);

  await admin.goto('/events');
  await press(admin, 'Créer un nouvel événement');
  await admin.getByRole('textbox', { name: 'TITRE (obligatoire)' }).fill(TITLE);
  // The browser's date field accepts past days, so the app has to check.
  const day = admin.getByLabel('DATE DÉBUT (obligatoire)');
  // The app has to replace this day. Dates written year first compare as text in the order of
  // time, so the wait ends once the field holds a later day.
  await day.fill('2020-01-01');
  await admin.waitForFunction(
    (field) => (field as HTMLInputElement).value > '2020-01-01',
    await day.elementHandle(),
  );
  // Not today, whose evening may be over.
  await day.fill(calendarDay(Date.now() + 24 * 3600_000));
  await admin.getByLabel('HEURE DÉBUT').fill('23:30');
  await admin.getByRole('textbox', { name: 'LIEU' }).fill('Isoraka');
  // With one place, the first sign-up fills the event and the second has to be refused.
  await admin.getByRole('textbox', { name: /^PLACES MAX/ }).fill('1');
  await admin.getByRole('tab', { name: 'Onglet Photos' }).click();
  const chooser = admin.waitForEvent('filechooser');
  await press(admin, 'Ajouter des photos');
  await (await chooser).setFiles('docs/app.png');
  await admin.getByPlaceholder('Légende (optionnel)').fill('Les lecteurs');
  await press(admin, "Publier l'événement");
  await admin.getByText('Événement créé !').waitFor();

  // The card's label holds the title, time, place and count. The comma at the end keeps 'sur 1'
  // from matching 'sur 10'.
  const card = new RegExp(`^${TITLE}, .*23:30, à Isoraka, 0 inscrit sur 1,`);
  await press(admin, card);
  await admin.getByRole('img', { name: 'Les lecteurs' }).waitFor();

  for (const page of [miora, tahina]) {
    await page.goto('/events');
    await press(page, card);
    // Makes sure that both members see a free place before Miora takes it.
    await page.getByRole('button', { name: `S'inscrire à « ${TITLE} »` }).waitFor();
  }
  await press(miora, `S'inscrire à « ${TITLE} »`);
  await miora.getByText('Vous êtes inscrit à cet événement').waitFor();
  await press(tahina, `S'inscrire à « ${TITLE} »`);
  // Tahina's page still offered the button, so the refusal comes in answer to the press.
  await tahina.getByText('Événement complet — toutes les places sont prises.').waitFor();

  // Listens before the press, or a quick download would be missed.
  const download = admin.waitForEvent('download');
  await press(admin, 'Exporter la liste des inscrits en CSV');
  const list = await text(await (await download).createReadStream());
  // Each value stands in quotes. The name has to be followed directly by the phone number.
  assert.match(list, /"Miora Rasolofonirina","034/);

  // Deleting an event closes its page.
  await press(admin, `Modifier l'événement « ${TITLE} »`);
  await press(admin, 'Supprimer définitivement cet événement');
  await press(admin, 'Supprimer');
  await admin.getByText('Événement supprimé').waitFor();
  // Waits for the list first, so that the missing card is looked for there and not on a page about
  // to close.
  await admin.getByRole('tab', { name: 'À venir' }).waitFor();
  await admin.getByRole('button', { name: TITLE }).waitFor({ state: 'detached' });
});

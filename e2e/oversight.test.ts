import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

const LATE = 'Things Fall Apart';

test('an administrator finds a late loan and gives it more days, and the reader sees it on opening the app again', async (t) => {
  const reader = await openApp(t);
  await signIn(reader, '034 00 000 15');
  await reader.goto('/transferts');
  await reader
    .getByText(/En retard de \d+j/)
    .first()
    .waitFor();

  const page = await openApp(t, '/catalogue');
  await signIn(page, '034 00 000 06');
  await page.goto('/catalogue');
  await page.getByRole('button', { name: 'Retour au tableau de bord' }).click();
  await page.getByRole('button', { name: "J'ai compris" }).click();
  await page.getByRole('button', { name: /^En retard : \d+/ }).click();
  await page.getByPlaceholder('Membre, titre, téléphone…').fill('things');
  await page.getByRole('button', { name: new RegExp(`^Emprunt numéro 1 : ${LATE}`) }).click();
  await page.getByRole('button', { name: `Prolonger l'emprunt de ${LATE}` }).click();
  await page.getByRole('button', { name: 'Ajouter 14 jours' }).click();
  await page.getByRole('button', { name: 'Confirmer' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirmer' }).click();
  await page.getByText('Emprunt prolongé de 14 jours.').waitFor();
  // The extended loan is no longer late, so it leaves the list.
  await page.getByText('Aucune donnée à afficher.').waitFor();
  await reader.reload();
  await reader.getByText(/^A rendre/).waitFor();
  await reader
    .getByText(/En retard de \d+j/)
    .first()
    .waitFor({ state: 'hidden' });

  // The report opens in a new tab, and its address must not contain the access token.
  const opened = page.context().waitForEvent('page');
  const asked = page.waitForRequest(/export\.pdf/);
  await page.getByRole('button', { name: /^Exporter la liste en PDF/ }).click();
  const report = await opened;
  await report.waitForURL(/^blob:/);
  assert.match((await asked).url(), /export\.pdf\?status=overdue&search=things$/);
});

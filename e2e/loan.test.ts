import { test, type TestContext } from 'node:test';
import type { Page } from 'playwright-core';

import { cameraFile, holdBefore } from './cameraPicture';
import { openApp, signIn } from './harness';

const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).click();

/** A signed-in member, whose camera can look at another member's screen. */
async function openPhone(t: TestContext, number: string) {
  const camera = cameraFile(number);
  const page = await openApp(t, '/', { camera });
  await signIn(page, `034 00 000 ${number}`);
  return {
    page,
    shows: (text: string) => page.getByText(text, { exact: true }).waitFor(),
    showLoans: () => page.getByRole('tab', { name: 'Mes livres' }).click(),
    press: (name: string | RegExp) => press(page, name),
    openCandide: async () => {
      await page.getByRole('tab', { name: 'Catalogue' }).click();
      await page.getByRole('textbox').fill('Candide');
      await press(page, /^Candide par Voltaire/);
    },
    /** Reads the code on another phone's screen once `open` has brought up the camera. */
    scan: async (other: Page, open: string | RegExp) => {
      await other.getByText('Code de confirmation').waitFor();
      await holdBefore(camera, await other.screenshot());
      await press(page, open);
      await page.getByText('Confirmé !').waitFor();
      await press(page, /^Terminer/);
      await press(other, 'Annuler');
    },
  };
}

test('a book goes from its holder to two readers and to a relay, by codes read from screen to screen', async (t) => {
  const [holder, reader, next, relay] = await Promise.all([
    openPhone(t, '02'),
    openPhone(t, '01'),
    openPhone(t, '04'),
    openPhone(t, '03'),
  ]);
  const SCAN = /^Scanner le QR de remise pour Candide/;

  // Looking on, the holder sees the request arrive.
  await holder.showLoans();
  await holder.shows('Demandes reçues (2)');
  await reader.openCandide();
  await reader.press(/^Demander l'emprunt de/);
  await reader.press("Envoyer la demande d'emprunt");
  await reader.press('Retour');
  await holder.shows('Demandes reçues (3)');
  await holder.press('QR de remise — Candide');
  await reader.showLoans();
  await reader.scan(holder.page, SCAN);
  await reader.shows('A rendre (7)');
  await holder.shows('Demandes reçues (2)');

  await next.openCandide();
  await next.press(/^Rejoindre la file d'attente pour/);
  await next.press('Retour');
  await reader.page.reload();
  await reader.press('Actions pour Candide');
  await reader.press('Demander une extension');
  await reader.press('+7 jours');
  await reader.shows("Demande d'extension envoyée (validation admin).");
  await reader.press('Actions pour Candide');
  await reader.press('Transférer au suivant');
  await next.showLoans();
  await next.scan(reader.page, SCAN);
  await next.shows('A rendre (2)');
  await reader.shows('A rendre (6)');

  await next.press('Actions pour Candide');
  await next.page.getByRole('radio', { name: 'Sélectionner Relais Ankorondrano' }).click();
  await next.press(/^Générer le QR de retour/);
  await relay.press("Ouvrir le menu d'actions rapides");
  await relay.scan(next.page, /^Scanner QR de remise/);
  await next.shows('A rendre (1)');
});

import { test } from 'node:test';

import { openPhone } from './openPhone';

type Phone = Awaited<ReturnType<typeof openPhone>>;

async function openCandide({ page, press }: Phone) {
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  await page.getByRole('textbox').fill('Candide');
  await press(/^Candide par Voltaire/);
}

test('a book goes from its holder to two readers and to a relay, by codes read from screen to screen', async (t) => {
  const [holder, reader, next, relay] = await Promise.all([
    openPhone(t, '02'),
    openPhone(t, '01'),
    openPhone(t, '04'),
    openPhone(t, '03'),
  ]);
  const SCAN = /^Scanner le QR de remise pour Candide/;

  // The holder's open page shows the request as it arrives.
  await holder.showLoans();
  await holder.shows('Demandes reçues (2)');
  await openCandide(reader);
  await reader.press(/^Demander l'emprunt de/);
  await reader.press("Envoyer la demande d'emprunt");
  await reader.press('Retour');
  await holder.shows('Demandes reçues (3)');
  await holder.press('QR de remise — Candide');
  await reader.showLoans();
  await reader.scan(holder.page, SCAN);
  await reader.shows('A rendre (7)');
  await holder.shows('Demandes reçues (2)');

  await openCandide(next);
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

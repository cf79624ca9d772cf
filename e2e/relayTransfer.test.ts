/*
 * Takes one book through a batch transfer between two relay points, with a manager's phone open at
 * each. The sender creates the batch, then two codes change hands: one moves it from waiting to
 * accepted, the other to finished. After every step both phones must show the same status, without
 * a reload in the test.
 */
import { test, type TestContext } from 'node:test';

import { openPhone } from './openPhone';

/** Opens the transfers of their relay point for a member who is no administrator. */
async function openManager(t: TestContext, number: string) {
  const phone = await openPhone(t, number);
  const { page, press, openQuickAction } = phone;
  await openQuickAction(/^Fiche de préparation/);
  await press('Gérer mes transferts');
  await press('Passer le tutoriel');
  return {
    ...phone,
    showTab: (name: RegExp) => page.getByRole('tab', { name }).click(),
    /** Waits until the first card shows this title and status. */
    newestIs: async (title: string, status: string) => {
      // Matches only status words and titles after a dot, in page order. The first card therefore
      // gives entry 0, such as "En attente", and entry 1, such as "· Max und Moritz".
      const lines = page.getByText(/^(En attente|Accepté|Terminé|· .+)$/);
      await lines.nth(0).and(page.getByText(status)).waitFor();
      await lines.nth(1).and(page.getByText(title)).waitFor();
    },
    pressFirst: (name: string) => page.getByRole('button', { name, exact: true }).first().click(),
    // The form must offer the book for selection. It is then cancelled, so no transfer is created.
    mayBeSent: async (title: string) => {
      await press('Nouveau transfert unitaire');
      await page
        .getByRole('radio', { name: `Sélectionner le livre ${title}`, exact: true })
        .waitFor();
      await press('Annuler');
    },
  };
}
type Manager = Awaited<ReturnType<typeof openManager>>;

/** Types the code that one phone shows into the other. */
async function passCode(giver: Manager, show: string, taker: Manager, read: string) {
  // The giver's code must stay open until the taker has confirmed it; only then does the giver
  // close the window.
  await giver.pressFirst(show);
  const code = await giver.page.getByText(/^[\w-]{24}$/).innerText();
  await taker.pressFirst(read);
  await taker.page.getByRole('textbox').fill(code);
  await taker.press('Valider ce code saisi');
  await taker.page.getByText('Confirmé !').waitFor();
  await taker.press(/^Terminer/);
  await giver.press('Annuler');
}

test('a batch goes from one relay point to another, confirmed by two codes; both phones follow', async (t) => {
  const [sender, receiver] = await Promise.all([openManager(t, '03'), openManager(t, '12')]);
  const phones = [sender, receiver];
  const BOOK = 'Max und Moritz';
  const areBoth = (status: string) =>
    Promise.all(phones.map((phone) => phone.newestIs(BOOK, status)));

  await sender.press('Nouveau transfert en lot');
  await sender.page.getByRole('checkbox', { name: `Sélectionner le livre ${BOOK}` }).click();
  await sender.page
    .getByRole('radio', { name: 'Sélectionner le dépôt Café des Jacarandas' })
    .click();
  await sender.press('Créer le lot de 1 livre(s)');
  await areBoth('En attente');

  await passCode(
    sender,
    'Générer le QR d’envoi du lot de 1 livre(s)',
    receiver,
    'Scanner le code d’envoi du lot',
  );
  // Both phones change tabs before the check, because newestIs reads the first card of whichever
  // tab is open.
  await Promise.all(phones.map((phone) => phone.showTab(/^Historique/)));
  await areBoth('Accepté');

  // The roles are swapped: now the receiver shows the code, and the sender types it.
  await passCode(
    receiver,
    'Générer le QR de réception du lot',
    sender,
    'Scanner le code de réception du lot',
  );
  await areBoth('Terminé');
  // The book has truly changed hands if its new holder can select it for a transfer.
  await receiver.mayBeSent(BOOK);
});

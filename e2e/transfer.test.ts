import { test } from 'node:test';

import { openPhone } from './openPhone';

test('two held books go to a friend by a scanned code, another by a code that he types in', async (t) => {
  const [giver, friend] = await Promise.all([openPhone(t, '03'), openPhone(t, '02')]);
  const tick = (title: string) =>
    giver.page.getByRole('checkbox', { name: new RegExp(`^${title} par `) }).click();
  const choose = (name: string) => giver.page.getByRole('radio', { name }).click();

  await giver.openQuickAction(/^Échanger mes livres/);
  await tick('Batouala');
  await tick('Don Quijote de la Mancha');
  await choose('Membre standard');
  await choose('Tahina Rakotomavo');
  await giver.press(/^Générer le QR de transfert/);
  await friend.press("Ouvrir le menu d'actions rapides");
  await friend.scan(giver.page, /^Scanner QR de remise/);

  // The transferred book is no longer offered, and the receiver stays chosen.
  await giver.page.getByRole('checkbox', { name: /^Batouala/ }).waitFor({ state: 'hidden' });
  await tick('Arsène Lupin, gentleman cambrioleur');
  await choose('Colis');
  await giver.press(/^Créer le colis/);
  await giver.shows('Colis créé');
  const code = await giver.page.getByText(/^[A-Z\d]{6}$/).innerText();

  await friend.showLoans();
  await friend.press('Valider');
  await friend.page.getByRole('textbox').fill(code);
  await friend.press('Valider ce code saisi');
  await friend.page.getByText('Confirmé !').waitFor();
  await friend.press(/^Terminer/);
  for (const title of [
    'Batouala',
    'Don Quijote de la Mancha',
    'Arsène Lupin, gentleman cambrioleur',
  ]) {
    await friend.page.getByRole('button', { name: `Details de ${title}` }).waitFor();
  }
});

/*
 * Takes a newcomer from the introduction to a saved position on the map: the form, the SMS code,
 * the wait for approval, the e-mail check and the pin. The newcomer's page stays open throughout,
 * while `letIn` plays the administrator on a second one. Each step needs the state that the one
 * before it left in the service, so they cannot be reordered. The reloads stand for closing and
 * opening the app.
 */
import assert from 'node:assert/strict';
import { type TestContext, test } from 'node:test';
import type { Page } from 'playwright-core';

import { demo, openApp, signIn } from './harness';

const PHONE = '034 55 123 45';
const PASSWORD = 'Bonne-lecture-1';

/**
 * Answers the file chooser that a button opens. The wait starts before the click, as the event
 * would otherwise be missed. The same picture serves as photo and as certificate.
 */
async function pick(page: Page, button: RegExp): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: button }).click();
  await (await chooser).setFiles('assets/logo.png');
}

/** An administrator opens the notification, looks at the document and approves the registration. */
async function letIn(t: TestContext, name: string): Promise<void> {
  const admin = await openApp(t);
  await signIn(admin, '034 00 000 05');
  await admin.getByRole('button', { name: /^Notifications,/ }).click();
  await admin.getByText(`${name} attend la validation de son inscription.`).click();
  await admin.getByRole('button', { name: `Voir les détails de ${name}` }).click();
  await admin.getByRole('button', { name: 'Agrandir le certificat de résidence' }).click();
  const document = admin.getByRole('dialog', { name: `Certificat — ${name}` });
  const picture = await document.locator('img').elementHandle();
  // An image that is still loading or has failed has a natural width of 0, so this proves that the
  // administrator really sees the document.
  await admin.waitForFunction((shown) => (shown as HTMLImageElement).naturalWidth > 0, picture);
  await document.getByRole('button', { name: "Fermer l'apercu du document" }).click();
  await admin
    .getByRole('button', { name: `Approuver ${name}` })
    .last()
    .click();
  await admin.getByRole('button', { name: 'Confirmer' }).click();
  await admin.getByText(`${name} approuvé`).waitFor();
}

test('a newcomer joins the association', async (t) => {
  // `isNew` leaves the phone's storage empty, so the introduction and later the starting guide
  // appear.
  const page = await openApp(t, '/', { isNew: true });
  await page.getByRole('button', { name: 'Suivant' }).first().click();
  await page.getByRole('button', { name: 'Passer' }).first().click();
  // Links also work by keyboard.
  await page.getByRole('link', { name: /Rejoindre/ }).press('Enter');
  // The second click of a double click lands on the form's document field, which must not open.
  let pickers = 0;
  // A listener rather than a wait, because the test has to prove that nothing opens. `void` keeps
  // the count from being returned.
  const countPicker = () => void (pickers += 1);
  page.on('filechooser', countPicker);
  await page.getByRole('button', { name: 'Créer un nouveau compte Tezi Varandel' }).dblclick();

  // The form scrolls to the first missing field.
  await page.getByRole('button', { name: "Continuer l'inscription" }).click();
  await page.getByText(/^Une photo de profil est requise/).waitFor();
  const photo = await page.getByRole('button', { name: /^Choisir une photo/ }).elementHandle();
  // The button at the form's end was just pressed, which leaves the photo field above the window
  // with a negative top. A positive one means that the form has scrolled back up.
  await page.waitForFunction((field) => field!.getBoundingClientRect().top > 0, photo);
  // Has to stop before the two `pick` calls, whose choosers are wanted. By now the form has been
  // used, so a stray chooser from the double click would have been counted.
  page.off('filechooser', countPicker);
  assert.equal(pickers, 0);

  await pick(page, /^Choisir une photo/);
  await pick(page, /^Choisir un certificat/);
  await page.getByRole('textbox', { name: 'Nom complet' }).fill('Onja Rabetokotany');
  await page.getByRole('textbox', { name: /mail/ }).fill('onja@exemple.mg');
  await page
    .getByRole('textbox', { name: 'Mot de passe (obligatoire)', exact: true })
    .fill(PASSWORD);
  await page.getByRole('textbox', { name: /^Confirmer/ }).fill(PASSWORD);
  await page.getByRole('textbox', { name: /^Téléphone/ }).fill(PHONE);
  await page.getByRole('button', { name: /25 - 34 ans/ }).click();
  await page.getByRole('checkbox').click();
  await page.getByRole('button', { name: "Continuer l'inscription" }).click();

  // A member may close the app to read the SMS. It opens again on the page for the code.
  await page.getByText('Vérifiez votre téléphone').waitFor();
  await page.reload();
  // Asked for after the reload: the code sent before it must still be accepted.
  const code = await demo.sms(PHONE);
  await page.getByRole('textbox', { name: 'Chiffre 1 du code, vide' }).click();
  // The keys go to whichever field has the focus. Only the first box is clicked, so the app has to
  // move on by itself after each digit.
  await page.keyboard.type(code);
  await page.getByRole('button', { name: /^Confirmer le code/ }).click();
  await page.getByText('Inscription reçue !').waitFor();
  await page.getByRole('button', { name: 'Se connecter' }).click();

  // The password is passed on, since `signIn` otherwise uses that of the demo accounts.
  await signIn(page, PHONE, PASSWORD);
  await page.getByText('En attente de validation').waitFor();
  // The newcomer's page isn't touched meanwhile. It stays on the waiting page until `letIn` has
  // seen the approval confirmed.
  await letIn(t, 'Onja Rabetokotany');
  // The waiting page notices the approval and opens the app.
  await page.getByRole('button', { name: 'Fermer le guide de démarrage' }).click();

  await page.getByRole('button', { name: 'Valider mon email' }).click();
  await page.getByText('Vérifiez votre adresse email').waitFor({ state: 'hidden' });

  // The app asks for the position at its next start.
  await page.reload();
  await page.getByRole('button', { name: 'Épingler ma position maintenant' }).click();
  const map = page.frameLocator('iframe');
  // The click lands in the middle of the map, inside its frame. The button to confirm is outside
  // it, on the page.
  await map.locator('.leaflet-container').click();
  await page.getByRole('button', { name: /Confirmer cette position/ }).click();
  await page.getByText(/^Position enregistrée/).waitFor();
});

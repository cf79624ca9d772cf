/*
 * Follows privacy settings from the member who changes them to a stranger who looks at the
 * profile. Two apps run side by side; after each saved change the stranger's page is reloaded and
 * must show the new state. At the end the member downloads their own data, which must hold the
 * chosen visibility, and opens the preview of their profile.
 */
import assert from 'node:assert/strict';
import { text } from 'node:stream/consumers';
import { test } from 'node:test';

import { demo, openApp, signIn } from './harness';

const [TAHINA, STRANGER] = ['034 00 000 02', '034 00 000 14'] as const;

test('what a member shows or hides is what others see; their own data are a file', async (t) => {
  const [hiding, looking] = await Promise.all([openApp(t), openApp(t)]);
  await Promise.all([signIn(hiding, TAHINA), signIn(looking, STRANGER)]);
  const { user } = await demo.signIn(TAHINA);
  const biography = looking.getByText(user.bio!);
  await looking.goto(`/profile/${user.uuid}`);
  await biography.waitFor();

  await hiding.goto('/espace');
  await hiding.getByRole('tab', { name: 'Réglages' }).click();
  await hiding.getByRole('button', { name: /^Notifications & Vie privée/ }).click();
  await hiding.getByRole('tab', { name: 'Vie privée' }).click();
  /** Changes that follow each other quickly are sent together, others one by one. */
  const saveOf = (preference: string) =>
    hiding.waitForResponse((answer) => !!answer.request().postData()?.includes(preference));
  // The wait starts before the click, or a quick answer could pass unnoticed.
  const shown = saveOf('privacy_show_phone');
  await hiding.getByRole('switch', { name: 'Numéro de téléphone' }).click();
  await shown;
  await looking.reload();
  await looking.getByRole('link', { name: /^Appeler Tahina/ }).waitFor();

  // Two changes follow, and the answer awaited is the one whose request names the later of them.
  const hidden = saveOf('privacy_allow_messages');
  await hiding.getByRole('radio', { name: /^Amis/ }).click();
  await hiding.getByRole('switch', { name: 'Messages directs' }).click();
  await hidden;
  await looking.reload();
  await looking.getByRole('button', { name: 'Ajouter en ami' }).waitFor();
  // count() doesn't wait, so the button above must appear first; on a page still loading, 0 would
  // prove nothing.
  assert.equal(await biography.count(), 0);
  await looking.getByRole('button', { name: /^Envoyer un message/ }).click();
  await looking.getByText(/^Vous devez être ami avec/).waitFor();

  // Listens before the click, since the download event isn't repeated for late listeners.
  const file = hiding.waitForEvent('download');
  await hiding.getByRole('button', { name: /^Télécharger mes données/ }).click();
  const data = JSON.parse(await text(await (await file).createReadStream()));
  assert.equal(data.profile.phone, TAHINA);
  assert.equal(data.preferences.privacy_profile_visibility, 'friends');

  // The preview of one's own profile follows the same preferences.
  await hiding.getByRole('button', { name: 'Retour' }).click();
  await hiding.getByRole('button', { name: /^Voir mon profil public/ }).click();
  await hiding.getByText('Visible', { exact: true }).waitFor();
});

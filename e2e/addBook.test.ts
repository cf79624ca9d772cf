/*
 * Adds a book by its barcode, from the scan to the catalogue. A drawn barcode goes before the
 * browser's fake camera, the app looks the ISBN up, and the test replaces the cover found before
 * it publishes.
 */
import { readFile } from 'node:fs/promises';
import { test } from 'node:test';

import { barcodePicture } from './barcode';
import { openApp, signIn } from './harness';

test('a book held before the camera is in the catalogue a moment later', async (t) => {
  // Must exist before `openApp`, as the browser gets the camera's picture when it starts.
  const picture = await barcodePicture('9782999800014');
  const page = await openApp(t, '/', { camera: picture });
  const press = (name: string | RegExp) => page.getByRole('button', { name }).click();
  await signIn(page, '034 00 000 05');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  await press("Ouvrir le menu d'actions rapides");
  await press(/^Ajouter un livre/);

  await press('Scanner le code-barres ISBN');
  await page.getByText('ISBN scanné !').waitFor();
  await page.getByText('TROUVÉ VIA GOOGLE_BOOKS').waitFor();

  await press('Couverture récupérée via ISBN, appuyer pour remplacer');
  // Wait first, press second: a chooser that opens before anyone listens is missed.
  const chooser = page.waitForEvent('filechooser');
  await press('Galerie');
  await (
    await chooser
  ).setFiles({
    name: 'walden.jpg',
    mimeType: 'image/jpeg',
    buffer: await readFile(picture),
  });
  await page.getByText('Photo sélectionnée — appuyer pour changer').waitFor();
  await press('Publier le livre');
  await page.getByText('Livre publié !').waitFor();

  // Nothing was pressed to get here: the app returns to the catalogue by itself after publishing.
  await page.getByRole('tab', { name: 'Catalogue', selected: true }).waitFor();
  await page.getByText('Walden ou la vie dans les bois').first().waitFor();
});

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

test('the map leads to a book: by a search, and by the keyboard through a place', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.goto('/map');
  const map = page.frameLocator('iframe[title="Carte"]');
  await map.locator('img.leaflet-tile-loaded').first().waitFor();

  const search = page.getByPlaceholder('Titre, auteur, relais, dépôt…');
  await search.fill('balise');
  await page.getByRole('button', { name: /^La balise <b> et ses amies/ }).click();
  await map.getByText('La balise <b> et ses amies').waitFor();

  // The search leaves one place on the map.
  const place = map.getByRole('button', { name: /^\d+ livres, / });
  await map
    .getByRole('button', { name: /^Relais/ })
    .first()
    .waitFor({ state: 'detached' });
  assert.equal(await place.count(), 1);
  await place.press('Enter');
  await map.getByRole('button', { name: 'Voir la liste ›' }).press('Enter');
  await page
    .getByRole('button', { name: /^Voir / })
    .first()
    .click();
  await page.waitForURL(/\/book\//);
});

test('a member without a position pins one on the map', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 11');
  await page.getByRole('button', { name: /^Épingler ma position/ }).click();
  const confirm = page.getByRole('button', { name: 'Confirmer cette position' });
  const map = page.frameLocator('iframe[title="Position"]');
  await map.locator('.pin').waitFor();
  assert.ok(await confirm.isDisabled());

  await map.locator('#map').click({ position: { x: 100, y: 200 } });
  const { x, y, width, height } = (await map.locator('.pin').boundingBox())!;
  const frame = (await page.locator('iframe').boundingBox())!;
  assert.deepEqual([x + width / 2 - frame.x, y + height - frame.y].map(Math.round), [100, 200]);
  await confirm.click();
  await page.getByText(/^Position enregistrée/).waitFor();
});

test('the map of relays shows what each covers, and where one is missing', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 06');
  await page.getByRole('button', { name: "Ouvrir le menu d'actions rapides" }).click();
  await page.getByRole('button', { name: 'Dashboard' }).click();
  await page.getByRole('button', { name: "J'ai compris" }).click();
  await page.getByText('Suivi des demandes').click();
  await page.getByRole('tab', { name: 'Couverture' }).click();
  await page.getByRole('tab', { name: 'Carte' }).click();
  const map = page.frameLocator('iframe[title="Couverture"]');
  const proposal = map.getByRole('button', { name: /Déploiement proposé — Toamasina/ });
  await proposal.press('Enter');
  await map.getByText(/^\d+ demandes 90 j · \d+ membres$/).waitFor();

  await page.getByRole('button', { name: 'Afficher : Propositions' }).click();
  await proposal.waitFor({ state: 'detached' });
  await map.getByRole('button', { name: /Relais Ankorondrano/ }).press('Enter');
  await map.getByText(/^\d+ stockées · attente : \d+$/).waitFor();
});

test('a journey fits its map, also when the map gets its size late', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.goto('/book/b0000000-0000-4000-8000-000000000009');
  const sizeless = await page.addStyleTag({
    content: 'iframe { flex: none !important; width: 0 !important; height: 0 !important }',
  });
  await page.getByRole('button', { name: /parcours/ }).click();
  const map = page.frameLocator('iframe');
  await map.locator('.stop').first().waitFor({ state: 'attached' });
  // Its height may come before its width.
  await sizeless.evaluate((style) => (style.textContent = 'iframe { width: 0 !important }'));
  await map.locator('#map').evaluate(
    (element) =>
      new Promise<void>((resolve) => {
        new ResizeObserver(() => element.clientHeight && resolve()).observe(element);
      }),
  );
  await sizeless.evaluate((style) => style.parentNode!.removeChild(style));
  // A map of the whole world cannot be zoomed out.
  await map.locator('.leaflet-control-zoom-out:not(.leaflet-disabled)').waitFor();
});

import { test } from 'node:test';

import type { CatalogRequest } from '../src/api/catalogRequests';
import { address, demo, openApp, signIn } from './harness';

/** Approves the request for a book as an administrator. */
async function approve(title: string) {
  const { accessToken } = await demo.signIn('034 00 000 05');
  const ask = async (path: string, method = 'GET') => {
    const headers = { authorization: `Bearer ${accessToken}` };
    return (
      await fetch(`${address}/api/admin/catalog-requests${path}`, { method, headers })
    ).json();
  };
  const { data }: { data: CatalogRequest[] } = await ask('');
  await ask(`/${data.find((request) => request.title === title)?.uuid}/approve`, 'POST');
}

test('a book that the catalogue lacked is wished for, asked for, and there once an administrator agrees', async (t) => {
  const page = await openApp(t);
  const press = (name: string | RegExp) => page.getByRole('button', { name }).click();
  const search = () => page.getByRole('textbox', { name: 'Rechercher un livre ou un auteur' });
  await signIn(page, '034 00 000 02');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  await search().fill('moby dick');
  await press('Ajouter « Moby Dick » à ma wishlist');
  await page.getByText('Dans votre wishlist').waitFor();

  await page.goto('/wishlist');
  await press(/^Demander le catalogage de « Moby Dick »/);
  await page.getByText('En attente de validation').waitFor();
  await press('Retour');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  const bell = page.getByRole('button', { name: /^Notifications,/ });
  const before = await bell.getAttribute('aria-label');
  await approve('Moby Dick');
  await page.waitForFunction((label) => !document.querySelector(`[aria-label="${label}"]`), before);
  // Held until the preview is there, however busy the machine is.
  await bell.hover();
  await page.mouse.down();
  await page.getByText('« Moby Dick » est maintenant au catalogue.').waitFor();
  await page.mouse.up();
  await press('Fermer');

  await search().fill('moby dick');
  await press(/^Moby Dick par Herman Melville/);
  await page.waitForURL(/\/book\//);
  await page.getByText('Exemplaires (1 dispo / 1)').waitFor();
});

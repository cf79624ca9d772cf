import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openApp, signIn } from './harness';

test('a member types a few letters and opens the book', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByRole('tab', { name: 'Catalogue' }).click();
  const search = page.getByRole('textbox', { name: 'Rechercher un livre ou un auteur' });
  await search.click();
  // The results must be visible on a small phone with its keyboard open.
  await page.setViewportSize({ width: 360, height: 350 });
  await search.fill('monte cri');
  await page.getByText('1 livre(s) trouvé(s)').waitFor();
  await page.getByRole('tablist').first().waitFor({ state: 'hidden' });
  // The role and the full name are needed: the home tab beneath may show the same author.
  const book = page.getByRole('button', {
    name: /^Le Comte de Monte-Cristo par Alexandre Dumas/,
  });
  const author = await book.getByText('Alexandre Dumas').boundingBox();
  assert.ok(author && author.y + author.height < 350);
  // A slow press: the row must not move away while the finger is on it.
  await book.click({ delay: 450 });
  await page.waitForURL(/\/book\//);
  await page.getByRole('heading', { name: 'Le Comte de Monte-Cristo' }).waitFor();
});

test('a member finds the nearest relay point and a book that is free there', async (t) => {
  const page = await openApp(t);
  await signIn(page, '034 00 000 01');
  await page.getByRole('button', { name: "Ouvrir le menu d'actions rapides" }).click();
  await page.getByRole('button', { name: /Trouver un relais/ }).click();
  await page.getByText(/triés par distance$/).waitFor();
  const books = page.getByRole('button', { name: /^Voir les livres du point relais/ }).first();
  const [, count] = /\((\d+) livres\)$/.exec((await books.getAttribute('aria-label'))!)!;
  await books.click();
  await page.getByText(`${count} livres dans ce point relais`).waitFor();
  const free = page
    .getByRole('button', { name: /^Voir / })
    .filter({ hasText: 'Disponible' })
    .first();
  const title = (await free.getAttribute('aria-label'))!.replace('Voir ', '');
  await free.click();
  await page.waitForURL(/\/book\//);
  await page.getByRole('heading', { name: title }).waitFor();
});

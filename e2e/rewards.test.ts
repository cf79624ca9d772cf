import { test } from 'node:test';
import type { Page } from 'playwright-core';

import { address, demo, openApp, signIn } from './harness';

const MEMBER = '034 00 000 04';
const GAME = 'La plume de la saison';
const BADGE = 'Plume neuve';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();
const shows = (page: Page, text: string | RegExp) => page.getByText(text).first().waitFor();

async function writeReview() {
  const { accessToken } = await demo.signIn(MEMBER);
  await fetch(`${address}/api/reviews`, {
    method: 'POST',
    headers: { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' },
    body: JSON.stringify({
      title: 'À lire au frais',
      body: 'Une histoire qui se lit en une soirée, et qui reste longtemps.',
      rating: 4,
      extTitle: 'Le puits',
    }),
  });
}

test('a challenge published by an administrator is joined and reached, and its badge stays', async (t) => {
  const [admin, member] = [await openApp(t), await openApp(t)];
  await Promise.all([signIn(admin, '034 00 000 06'), signIn(member, MEMBER)]);
  await press(admin, "Ouvrir le menu d'actions rapides");
  await press(admin, /^Dashboard/);
  await press(admin, "J'ai compris");
  await press(admin, /^Défis & badges/);

  await admin.getByRole('tab', { name: 'Badges' }).click();
  await press(admin, 'Créer un nouveau badge');
  await admin.getByPlaceholder('ex : game_summer_10, reviewer_5').fill('new_pen');
  await admin.getByPlaceholder("ex : Lecteur de l'été").fill(BADGE);
  await press(admin, 'Créer le badge');
  await shows(admin, 'Badge créé');

  await admin.getByRole('tab', { name: 'Défis' }).click();
  await press(admin, 'Créer un nouveau jeu');
  await admin.getByPlaceholder('ex : summer-10, malagasy-3').fill('season-pen');
  await admin.getByPlaceholder('ex : Défi été — 10 livres').fill(GAME);
  await admin.getByRole('radio', { name: 'Progression count_reviews' }).click();
  await press(admin, 'Ajouter une récompense');
  await admin.getByPlaceholder('ex: game_summer_10').fill('New_Pen');
  await press(admin, 'Créer le jeu');
  await shows(admin, 'Jeu créé');

  await member.reload();
  await press(member, `Rejoindre le défi « ${GAME} »`);
  await shows(member, 'Défi rejoint.');
  await writeReview();
  await member.getByRole('tab', { name: 'Espace' }).click();
  const won = member
    .getByText(BADGE)
    .locator('..')
    .getByText(/^Débloqué/);
  await won.waitFor();

  await member.goto('/home');
  await shows(member, `Défi relevé : ${GAME} ! Badge débloqué.`);
  await admin.getByRole('switch', { name: `Publier le jeu ${GAME}` }).click();
  await shows(admin, "Jeu masqué de l'accueil");
  await member.reload();
  await shows(member, 'Un été de lecture');
  await member.getByText(GAME).waitFor({ state: 'detached' });
  await member.getByRole('tab', { name: 'Espace' }).click();
  await won.waitFor();
});

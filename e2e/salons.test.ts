import assert from 'node:assert/strict';
import { type TestContext, test } from 'node:test';
import type { Page } from 'playwright-core';

import { countTimesDrawn, openApp, repeatUntil, signIn } from './harness';

const ROOM = '/salon/5a000000-0000-4000-8000-000000000001';

const enter = async (t: TestContext, phone: string) => {
  const page = await openApp(t);
  await signIn(page, phone);
  await page.goto(ROOM);
  await row(page, 'On se retrouve samedi pour en parler ?').last().waitFor();
  return page;
};
/** A message, by its text or the beginning of it. */
const row = (page: Page, text: string) => page.getByRole('button', { name: `: ${text}` });
const write = async (page: Page, text: string) => {
  await page.getByRole('textbox', { name: /^(Saisir un message|Répondre à)/ }).fill(text);
  await page.getByRole('button', { name: 'Envoyer le message', exact: true }).click();
};
/** In the menu of a message. The press is repeated, since it misses when the list moves at that moment. */
const choose = async (page: Page, text: string, action: string) => {
  const choice = page.getByRole('button', { name: action, exact: true });
  const press = () => row(page, text).click({ button: 'right', timeout: 2000 });
  await repeatUntil(choice.waitFor(), () => press().catch(() => undefined));
  await choice.click();
};

test('three members in one salon: each message stands once and in order, also after a cut', async (t) => {
  const [miora, tahina, njaka] = (await Promise.all(
    ['034 00 000 01', '034 00 000 02', '034 00 000 04'].map((phone) => enter(t, phone)),
  )) as [Page, Page, Page];

  await repeatUntil(tahina.getByText('Miora Rasolofonirina écrit…').waitFor(), () =>
    miora.getByRole('textbox', { name: 'Saisir un message' }).press('a'),
  );
  await write(miora, 'Qui a fini ?');
  await choose(tahina, 'Qui a fini ?', 'Répondre');
  await write(tahina, 'Moi, hier soir');
  await njaka.getByRole('button', { name: 'Voir le fil de 1 réponse(s)' }).click();
  await row(njaka, 'Moi, hier soir').waitFor();

  await choose(njaka, 'Qui a fini ?', 'Réagir avec ❤️');
  await choose(miora, 'Qui a fini ?', 'Réagir avec ❤️');
  await tahina.getByRole('button', { name: '❤️ — 2 réaction(s)' }).waitFor();
  await choose(tahina, 'Qui a fini ?', 'Épingler');

  await choose(miora, 'Qui a fini ?', 'Modifier');
  await miora
    .getByRole('textbox', { name: 'Modifier le message...' })
    .fill('Qui a fini le livre ?');
  await miora.getByRole('button', { name: 'Enregistrer la modification' }).click();
  await row(njaka, 'Qui a fini le livre ?').getByText('(modifié)').waitFor();

  // The connection is lost, but the phone still believes that it is online.
  await njaka.route('**/messages', (route) => route.abort());
  await write(njaka, 'Trois');
  await njaka.getByText('Message en file, sera envoyé à la reconnexion.').waitFor();
  await njaka.context().setOffline(true);
  await njaka.unroute('**/messages');
  await write(miora, 'Un');
  await tahina.getByRole('button', { name: 'Voir le fil de 1 réponse(s)' }).click();
  await choose(tahina, 'Moi, hier soir', 'Supprimer');
  await tahina.getByRole('button', { name: 'Supprimer', exact: true }).click();
  await write(tahina, 'Deux');
  await njaka.context().setOffline(false);
  await row(njaka, 'Deux').waitFor();
  await row(miora, 'Trois').waitFor();
  await row(tahina, 'Trois').waitFor();
  for (const page of [miora, tahina, njaka]) {
    const names = await page
      .getByRole('button', { name: / : .* — \d\d:\d\d$/ })
      .evaluateAll((rows) =>
        rows
          .slice(-4)
          .map((each) => each.getAttribute('aria-label')?.replace(/^.* : (.*) — .*$/, '$1')),
      );
    assert.deepEqual(names, ['Qui a fini le livre ?', 'Un', 'Deux', 'Trois']);
  }

  // An excluded member leaves the salon even while another page is open above it.
  await njaka.getByRole('button', { name: /^Voir les détails du salon/ }).click();
  await njaka.getByText('Membres (6)').waitFor();
  await tahina.getByRole('button', { name: /^Gérer les membres du salon/ }).click();
  await tahina.getByRole('button', { name: 'Exclure Njaka lit tout du salon' }).click();
  await tahina.getByRole('button', { name: 'Exclure', exact: true }).click();
  await njaka.getByText('Vous avez été retiré du salon.').waitFor();
  await njaka.getByRole('button', { name: 'Retour' }).click();
  await njaka.waitForURL(/\/home$/);
});

test('a notification leads to an answer in a closed thread; live messages draw no other row', async (t) => {
  const [miora, tahina] = (await Promise.all(
    ['034 00 000 01', '034 00 000 02'].map((phone) => enter(t, phone)),
  )) as [Page, Page];
  await write(miora, 'Une idée ?');
  await choose(tahina, 'Une idée ?', 'Répondre');
  await write(tahina, 'Un polar');
  await miora.getByRole('button', { name: 'Voir le fil de 1 réponse(s)' }).waitFor();
  await miora.goto('/notifications');
  await miora
    .getByText(/: Un polar$|ont interagi dans vos salons/)
    .first()
    .click();
  await row(miora, 'Un polar').waitFor();

  // The app sends one message a second at most.
  await tahina.waitForTimeout(1000);
  const timesDrawn = await countTimesDrawn(miora);
  await write(tahina, 'Ou de la poésie');
  await row(miora, 'Ou de la poésie').waitFor();
  assert.equal(await timesDrawn(), 1);

  // What was read in the room no longer counts as unread in the list of salons.
  await tahina.waitForTimeout(1000);
  await write(tahina, 'Ou les deux');
  await row(miora, 'Ou les deux').waitFor();
  await miora.getByRole('button', { name: 'Retour' }).click();
  await miora.waitForFunction(async () => {
    const headers = { authorization: `Bearer ${localStorage.tezi_access_token}` };
    const { data } = await (await fetch('/api/corvane/mine', { headers })).json();
    return data.every((salon: { unread_count: number }) => salon.unread_count === 0);
  });
});

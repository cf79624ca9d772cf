/*
 * Checks that notifications lead a review's author to what happened. Twelve comments are first
 * sent straight to the service, then a reader likes the review, answers it and mentions the author
 * in a second browser. The author's open page must show the answer by itself, and each
 * notification is then followed, with a return to the list in between.
 */
import { test } from 'node:test';
import type { Page } from 'playwright-core';

import type { Review } from '../src/api/reviews';
import { address, demo, openApp, signIn } from './harness';

const AUTHOR = '034 00 000 01';
const READER = '034 00 000 05';
const TITLE = 'Mille pages, et pas une de trop';

async function request(phone: string, method: string, path: string, body?: object) {
  const { accessToken } = await demo.signIn(phone);
  const headers = { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' };
  // Without a body, JSON.stringify gives undefined, so a GET is sent without one.
  const answer = await fetch(address + path, { method, headers, body: JSON.stringify(body) });
  return (await answer.json()).data;
}

/** The review with a long discussion. */
async function discussedReview(): Promise<Review> {
  const all: Review[] = await request(AUTHOR, 'GET', '/api/reviews');
  const review = all.find(({ title }) => title === TITLE)!;
  // Sent one after the other, so that the comments are created in the order of their numbers.
  for (let count = 1; count <= 12; count += 1) {
    const body = `Avis numéro ${count}`;
    await request('034 00 000 03', 'POST', `/api/reviews/${review.uuid}/comments`, { body });
  }
  return review;
}

async function openReview(page: Page, { book_uuid: book }: Review) {
  await page.goto(`/book/${book}`);
  await page.getByRole('button', { name: new RegExp(`^Lire la critique « ${TITLE}`) }).click();
  // Needs the exact match, since "Avis numéro 10" to "Avis numéro 12" begin the same way.
  await page.getByText('Avis numéro 1', { exact: true }).waitFor();
}

async function say(page: Page, text: string) {
  // Types key by key and keeps what the field already holds, which the mention below relies on;
  // fill would replace it.
  await page.getByRole('textbox').pressSequentially(text);
  await page.getByRole('button', { name: 'Envoyer le commentaire' }).click();
  // The emptied field is the sign that the comment has gone out; the next one can be typed then.
  await page.waitForFunction(() => document.querySelector('textarea')?.value === '');
}

/** Whether a text is visible between the page's header and the field for comments. */
const isInView = (page: Page, text: string) =>
  page.waitForFunction((sought) => {
    const found = Array.from(document.querySelectorAll('[dir=auto]')).find(
      ({ textContent }) => textContent === sought,
    );
    // A text not on the page yet gives top 0, which fails the test against 56, so the wait goes
    // on.
    const { top = 0, bottom = 0 } = found?.getBoundingClientRect() ?? {};
    return top > 56 && bottom < window.innerHeight - 80;
  }, text);

test('the author of a review is told who likes it, answers and mentions them, and is led there', async (t) => {
  const review = await discussedReview();
  const [author, reader] = [await openApp(t), await openApp(t)];
  await signIn(author, AUTHOR);
  await openReview(author, review);
  await say(author, 'Qui le veut après moi ?');

  await signIn(reader, READER);
  await openReview(reader, review);
  await reader.getByRole('button', { name: 'Aimer cette revue', exact: true }).click();
  await reader.getByRole('button', { name: 'Ne plus aimer cette revue' }).waitFor();
  await reader.getByRole('button', { name: 'Aller aux commentaires' }).click();
  await reader.getByRole('button', { name: `Répondre à ${review.author_name}` }).click();
  await say(reader, 'Moi, volontiers !');
  // Typing "@" and four letters of the name brings up the suggestion to press. `say` then adds the
  // rest, which gives the sentence sought at the end.
  await reader.getByRole('textbox').pressSequentially(`Merci @${review.author_name?.slice(0, 4)}`);
  await reader.getByRole('button', { name: `Mentionner ${review.author_name}` }).click();
  await say(reader, 'pour la découverte');

  // The author's open page shows the comment by itself.
  await author.getByText('Moi, volontiers !').waitFor();
  await author.goto('/notifications');
  // Several notifications may have the same title, so the first in the list is taken.
  const follow = (title: string) =>
    author
      .getByRole('button', { name: new RegExp(`— ${title} —`) })
      .first()
      .click();
  await follow('Nouveau like');
  await author.getByText('Commentaires', { exact: true }).waitFor();
  await author.getByRole('button', { name: 'Retour' }).click();
  await follow('Nouvelle réponse');
  await isInView(author, 'Moi, volontiers !');
  await author.getByRole('button', { name: 'Retour' }).click();
  await follow('Mention');
  await isInView(author, `Merci ${review.author_name} pour la découverte`);
});

/*
 * Closes sheets on an iPhone while another window stands above them, then checks that the app
 * still navigates, since a blocked screen would keep `until` waiting in vain.
 */
import { test } from 'node:test';

import { startSignedIn } from './startPhone';

const push = { type: 'message', senderUuid: 'a0000000-0000-4000-8000-000000000002' };
const book = { bookUuid: 'b0000000-0000-4000-8000-000000000009', adminMode: true };

test('an iPhone goes on when a push closes a sheet in which another one is open', async (t) => {
  const phone = await startSignedIn(t, '06', { os: 'ios' });
  await phone.open('AdminBorrows');
  await phone.press(/^Emprunt numéro \d+/);
  await phone.press(/^Forcer la fermeture/);
  phone.tapPush(push);
  await phone.until(() => phone.route() === 'Conversation', 'Conversation');
  await phone.press('Retour');
  await phone.until(() => phone.route() === 'AdminBorrows', 'AdminBorrows');
});

test('an iPhone goes on when a late answer closes the sheet beneath its gallery', async (t) => {
  const answers = { 'PUT /api/books': { afterMs: 3000 } };
  const phone = await startSignedIn(t, '06', { os: 'ios', answers });
  await phone.open('BookDetail', book);
  await phone.press(/^Modifier les informations/);
  await phone.press('Enregistrer les modifications du livre');
  // The save is held for 3000 ms before it leaves, and that pause doesn't count as traffic, so
  // `press` settles without it. With 5000 ms the gallery is still open when the answer comes.
  phone.staysOpen.gallery = 5000;
  await phone.press('Changer la couverture');
  await phone.press('Retour');
  await phone.until(() => phone.route() === 'Home', 'Home');
});

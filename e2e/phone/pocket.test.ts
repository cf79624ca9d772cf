/*
 * Checks that a message survives the end of the app. The first phone's request is held and never
 * reaches the service; its storage then starts a second phone, whose requests go through. The
 * service itself is asked how many copies arrived.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { address, demo } from '../service';
import { startPhone, startSignedIn } from './startPhone';

const friend = { userUuid: 'a0000000-0000-4000-8000-000000000002' };
const text = 'Je passe demain';

test('a message arrives once when the app is ended while sending it', async (t) => {
  const answers = { 'POST /api/messages': 'held' } as const;
  const phone = await startSignedIn(t, '01', { os: 'android', answers });
  await phone.open('Conversation', friend);
  await phone.write(/^Écrire un message/, text);
  await phone.press(/^Envoyer/);
  const again = await startPhone(t, { os: 'android', storage: phone.end() });
  await again.until(() => again.route() === 'Home', 'Home');

  const { accessToken } = await demo.signIn('034 00 000 02');
  const headers = { authorization: `Bearer ${accessToken}` };
  const count = async () => {
    const answer = await fetch(`${address}/api/messages/a0000000-0000-4000-8000-000000000001`, {
      headers,
    });
    const { data } = await answer.json();
    return data.filter(({ content }: { content: string }) => content === text).length;
  };
  // A count of 0 keeps `until` waiting. Settling afterwards gives a second copy time to arrive
  // before the exact count.
  await again.until(count, text);
  await again.settle();
  assert.equal(await count(), 1);
});

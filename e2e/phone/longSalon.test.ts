import { test } from 'node:test';

import { address, demo } from '../service';
import { startSignedIn } from './startPhone';

const SALON = '5a000000-0000-4000-8000-000000000001';
const MESSAGES = `/api/corvane/${SALON}/messages`;

test('"Plus de débat" leads to the liveliest thread of a long salon', async (t) => {
  const { accessToken } = await demo.signIn('034 00 000 02');
  const post = async (path: string, body: object) => {
    const answer = await fetch(address + path, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: `Bearer ${accessToken}` },
      body: JSON.stringify(body),
    });
    return (await answer.json()).data;
  };
  const { uuid } = await post(MESSAGES, { content: 'Qui a aimé la fin ?' });
  for (let count = 0; count < 15; count += 1) {
    await post(MESSAGES, { content: 'Moi !', reply_to_uuid: uuid });
  }
  const long = 'Un chapitre à lire lentement. '.repeat(8);
  for (let count = 0; count < 40; count += 1) await post(MESSAGES, { content: long });

  const phone = await startSignedIn(t, '01', { os: 'android' });
  await phone.open('CorvaneRoom', { uuid: SALON });
  await phone.press('Trier par plus de réactions et réponses');
  const isInSight = () =>
    phone.find(/^Qui a aimé/).some((view) => phone.bottomOf(view) <= phone.screen.height);
  await phone.until(isInSight, 'the liveliest thread in sight');
});

import { test } from 'node:test';

import { startPhone, startSignedIn } from './startPhone';

const STARTS = {
  Conversation: {
    push: {
      type: 'message',
      senderUuid: 'a0000000-0000-4000-8000-000000000002',
    },
  },
  BookDetail: {
    link: 'tezivarandel://book/b0000000-0000-4000-8000-000000000009',
  },
};

for (const os of ['android', 'ios'] as const) {
  test(`a push and a link that start the app lead to their page, and Back leads home (${os})`, async (t) => {
    const storage = (await startSignedIn(t, '01', { os })).end();
    for (const [route, start] of Object.entries(STARTS)) {
      const phone = await startPhone(t, { os, storage, ...start });
      await phone.until(() => phone.route() === route, route);
      await phone.settle();
      phone.back();
      await phone.until(() => phone.route() === 'Home', 'Home');
      phone.end();
    }
  });
}

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { coverOf } from './keyboard';
import { startSignedIn } from './startPhone';

const book = {
  bookUuid: 'b0000000-0000-4000-8000-000000000009',
  adminMode: true,
};
const friend = { userUuid: 'a0000000-0000-4000-8000-000000000002' };

for (const os of ['android', 'ios'] as const) {
  test(`the keyboard covers no field of a sheet, nor below the offline banner (${os})`, async (t) => {
    const phone = await startSignedIn(t, '06', { os });
    await phone.open('BookDetail', book);
    await phone.press(/^Modifier les informations/);
    for (const field of phone.fields()) assert.deepEqual(await coverOf(phone, field), []);
    phone.back();

    await phone.open('Conversation', friend);
    phone.setOnline(false);
    await phone.shows(/hors-ligne/);
    assert.deepEqual(await coverOf(phone, phone.fields().at(-1)!), []);
  });
}

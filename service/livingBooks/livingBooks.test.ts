import type { LivingBook, LivingBookSession } from '../../src/api/livingBooks';
import type { UnreadCounts } from '../../src/api/notifications';
import { accountByPhone } from '../members/accounts';
import { testClient } from '../testClient';

const OWNER = '034 00 000 04';
const READER = '034 00 000 11';
const MINE = '/api/living-books/sessions/mine';
const BOOKING = {
  scheduled_at: '2091-03-15T14:30:00',
  meeting_type: 'phone',
  meeting_location: null,
  notes: ' ',
};

function meeting() {
  const { send, signIn, store } = testClient();
  const as = async <Data>(phone: string, method: string, path: string, body?: object) => {
    await signIn(phone);
    return send<Data, { success: boolean; pagination?: { hasMore: boolean } }>(method, path, body);
  };
  const [fisher, teacher] = store.livingBooks;
  const closed = store.livingBooks.find(({ isOpen }) => !isOpen);
  return { as, store, book: `/api/living-books/${teacher!.uuid}`, fisher, closed };
}

test('nobody can book a living book whose member is suspended', async () => {
  const { as, book, store } = meeting();
  accountByPhone(store, OWNER)!.status = 'suspended';
  expect((await as<LivingBook>(READER, 'GET', book)).data.is_available).toBe(0);
  expect(await as(READER, 'POST', `${book}/sessions`, BOOKING)).toMatchObject({ httpStatus: 409 });
});

test('a session goes from the booking to one rating from each side', async () => {
  const { as, book } = meeting();
  const seen = async () => (await as<LivingBook>(READER, 'GET', book)).data;
  const before = await seen();
  expect(await as(READER, 'POST', `${book}/sessions`, BOOKING)).toMatchObject({ success: true });
  expect(await as(READER, 'POST', `${book}/sessions`, BOOKING)).toMatchObject({ httpStatus: 409 });

  const { my_session: session } = await seen();
  expect(session).toMatchObject({
    status: 'pending',
    scheduled_at: '2091-03-15T14:30:00+03:00',
    notes: null,
    qr_token: null,
  });
  const counts = await as<unknown>(OWNER, 'GET', '/api/notifications/unread-count-by-type');
  expect((counts as unknown as UnreadCounts).community.tezisarime).toBe(1);

  const path = `/api/living-books/sessions/${session?.uuid}`;
  const steps: [phone: string, method: string, path: string, body: object, isDone: boolean][] = [
    [READER, 'PATCH', 'respond', { action: 'confirm' }, false],
    [OWNER, 'POST', 'complete', {}, false],
    [OWNER, 'PATCH', 'respond', { action: 'confirm' }, true],
    [READER, 'POST', 'rate', { rating: 5 }, false],
  ];
  for (const [phone, method, step, body, success] of steps) {
    expect(await as(phone, method, `${path}/${step}`, body)).toMatchObject({ success });
  }
  expect((await seen()).my_session?.qr_token).toBeTruthy();
  const [asked] = (
    await as<LivingBookSession[]>(OWNER, 'GET', `${MINE}?role=book&status=confirmed`)
  ).data;
  expect(asked).toMatchObject({ uuid: session?.uuid, qr_token: null });

  await as(OWNER, 'POST', `${path}/complete`, {});
  expect((await seen()).my_session).toBeNull();
  for (const phone of [READER, OWNER]) {
    expect((await as(phone, 'POST', `${path}/rate`, { rating: 1 })).success).toBe(true);
    expect((await as(phone, 'POST', `${path}/rate`, { rating: 5 })).success).toBe(false);
  }
  const after = await seen();
  expect(after.session_count).toBe(Number(before.session_count) + 1);
  expect(Number(after.rating_avg)).toBeLessThan(Number(before.rating_avg));
});

test('a booking is refused for times that cannot be, the own book and a closed one', async () => {
  const { as, book, fisher, closed } = meeting();
  const times = [
    '2091-02-30T10:00:00',
    '2091/03/15T10:00:00',
    '2091-03-15T25:00:00',
    '2020-01-01T10:00:00',
  ];
  for (const scheduled_at of times) {
    const answer = await as(READER, 'POST', `${book}/sessions`, { ...BOOKING, scheduled_at });
    expect(answer).toMatchObject({ success: false, httpStatus: 400 });
  }
  const refused = [
    [OWNER, book],
    [READER, `/api/living-books/${closed?.uuid}`],
  ] as const;
  for (const [phone, path] of refused) {
    expect(await as(phone, 'POST', `${path}/sessions`, BOOKING)).toMatchObject({ httpStatus: 409 });
  }
  expect(await as(READER, 'PATCH', `/api/living-books/${fisher?.uuid}/toggle`, {})).toMatchObject({
    success: false,
  });
});

test('the list is searched without accents and comes in pages', async () => {
  const { as } = meeting();
  const all = await as<LivingBook[]>(READER, 'GET', '/api/living-books?page=1&limit=20');
  expect([all.data.length, all.pagination?.hasMore]).toEqual([20, true]);
  const found = await as<LivingBook[]>(
    READER,
    'GET',
    '/api/living-books?page=1&limit=20&q=PECHE+a+moro',
  );
  expect(found.data.map(({ owner_name: name }) => name)).toEqual(['Tahina Rakotomavo']);
});

import { testClient } from './testClient';

const [READER, HOLDER, WAITING, ADMIN, COLLEAGUE] = [4, 2, 5, 5, 6];

function phones() {
  const client = testClient();
  const { store } = client;
  const told: unknown[][] = [];
  store.channel.emitTo = (uuid, event, payload) => {
    if (event !== 'records_changed') return;
    told.push([store.accounts.find((account) => account.uuid === uuid)?.id, payload]);
  };
  return { ...client, told };
}
const about = (...subjects: string[]) => ({ subjects: expect.arrayContaining(subjects) });

test('whoever reads or awaits a book hears that somebody joins its queue, but not who joins', async () => {
  const { store, send, signIn, told } = phones();
  const bookUuid = store.titles.find(({ title }) => title === 'Bel-Ami')?.uuid;
  await signIn('034 00 000 01');
  await send('GET', `/api/books/${bookUuid}`);
  expect(told).toEqual([]);
  await send('POST', '/api/reservations', { bookUuid });
  const ids = told.map(([id]) => id);
  expect(ids).toEqual(expect.arrayContaining([READER, HOLDER, WAITING]));
  expect(ids).not.toContain(1);
  expect(told[0]).toEqual([expect.any(Number), about('loans')]);
  told.length = 0;
  // This request is refused and changes nothing.
  await send('POST', '/api/reservations', { bookUuid });
  expect(told).toEqual([]);
});

test('what one administrator does, the others hear', async () => {
  const { store, send, signIn, told } = phones();
  await signIn('034 00 000 05');
  const applicant = store.accounts.find(({ status }) => status === 'pending_admin');
  await send('PATCH', `/api/admin/members/${applicant?.uuid}/approve`, {});
  const ids = told.map(([id]) => id);
  expect(ids).toContain(COLLEAGUE);
  expect(ids).not.toContain(ADMIN);
  expect(told[0]?.[1]).toEqual(about('members'));
});

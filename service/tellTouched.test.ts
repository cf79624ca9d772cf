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

test('those who may have an event, a challenge or a salon in front hear of its changes', async () => {
  const { store, send, signIn, told } = phones();
  const event = store.events.find(({ title }) => title === 'Troc de bandes dessinées');
  const [challenge] = store.challenges;
  const salon = store.salons.find(({ name }) => name === 'Chez Miora');
  await signIn('034 00 000 01');
  const changes: [string, object, number[]][] = [
    [`events/${event?.uuid}/register`, {}, store.accounts.map(({ id }) => id)],
    // Its maker hears of the answer by a notification.
    [`friend-challenges/${challenge?.uuid}/respond`, { action: 'accept' }, [25]],
    [`corvane/${salon?.uuid}/quotes`, { quoteText: 'Une page de plus.' }, [...(salon?.roles.keys() ?? [])]],
  ];
  for (const [path, body, members] of changes) {
    told.length = 0;
    await send('POST', `/api/${path}`, body);
    const [kind, uuid] = path.split('/');
    const subject = { events: 'events', 'friend-challenges': 'challenges', corvane: 'salons' }[kind!];
    const others = members.filter((id) => id !== 1);
    expect(told).toEqual(others.map((id) => [id, { subjects: [`${subject} ${uuid}`] }]));
  }
});

/*
 * Checks who is told to reload after a change made through the API, and about which subjects. A
 * recorder takes the place of the channel's `emitTo`; each test signs in, sends requests and
 * compares the recorded account ids and payloads with those it expects.
 */
import { testClient } from './testClient';

const [READER, HOLDER, WAITING, COLLEAGUE, STRANGER] = [4, 2, 5, 6, 11];

function phones() {
  const client = testClient();
  const { store } = client;
  const told: [id: number | undefined, payload: unknown][] = [];
  // Replaced on the store's own channel before any request, so no phone has to be connected.
  store.channel.emitTo = (uuid, event, payload, sender) => {
    if (event !== 'records_changed') return;
    // The phone that made the change reloads by itself.
    expect(sender).toBe(store.sessions.at(-1));
    told.push([store.accounts.find((account) => account.uuid === uuid)?.id, payload]);
  };
  return { ...client, told };
}
/**
 * Allows further subjects beside the named ones, in any order.
 */
const about = (...subjects: string[]) => ({ subjects: expect.arrayContaining(subjects) });

test('whoever reads or awaits a book hears that somebody joins its queue, others only on its page', async () => {
  const { store, send, signIn, told } = phones();
  const bookUuid = store.titles.find(({ title }) => title === 'Bel-Ami')?.uuid;
  await signIn('034 00 000 01');
  await send('GET', `/api/books/${bookUuid}`);
  // Neither the sign-in nor a GET request tells anybody anything.
  expect(told).toEqual([]);
  await send('POST', '/api/reservations', { bookUuid });
  // One entry per account is enough: a request sends an account at most one such event, with all
  // its subjects together.
  const heard = new Map(told);
  for (const id of [READER, HOLDER, WAITING]) expect(heard.get(id)).toEqual(about('loans'));
  // Compared exactly, unlike the others: a member without ties to the title hears of its
  // circulation and nothing else.
  expect(heard.get(STRANGER)).toEqual({ subjects: [`circulation ${bookUuid}`] });
  // Emptied in place, since the recorder keeps adding to this same array.
  told.length = 0;
  // This request is refused and changes nothing.
  await send('POST', '/api/reservations', { bookUuid });
  expect(told).toEqual([]);
});

test('what one administrator does, the others hear; of a suspension, everyone', async () => {
  const { store, send, signIn, told } = phones();
  await signIn('034 00 000 05');
  const member = store.accounts.find(({ id }) => id === STRANGER);
  const suspension = { reason: 'Livres non rendus', durationDays: 7 };
  await send('PATCH', `/api/admin/members/${member?.uuid}/suspend`, suspension);
  const heard = new Map(told);
  // These two come from the administrators' log, the next line's subject from the changed status.
  expect(heard.get(COLLEAGUE)).toEqual(about('members', 'requests'));
  expect(heard.get(HOLDER)).toEqual(about(`members ${member?.uuid}`));
});

test('those who may have an event, a challenge or a salon in front hear of its changes', async () => {
  const { store, send, signIn, told } = phones();
  const event = store.events.find(({ title }) => title === 'Troc de bandes dessinées');
  const [challenge] = store.challenges;
  const salon = store.salons.find(({ name }) => name === 'Chez Miora');
  await signIn('034 00 000 01');
  const everyone = store.accounts.map(({ id }) => id);
  const changes: [string, object, number[]][] = [
    [`events/${event?.uuid}/register`, {}, everyone],
    // Its maker hears of the answer by a notification.
    [`friend-challenges/${challenge?.uuid}/respond`, { action: 'accept' }, [1, 25]],
    [`corvane/${salon?.uuid}/quotes`, { quoteText: 'Une page de plus.' }, everyone],
  ];
  for (const [path, body, members] of changes) {
    told.length = 0;
    await send('POST', `/api/${path}`, body);
    const [kind, uuid] = path.split('/');
    // The path does not always name the subject: a quote sent to `corvane/…` is told as `salons
    // …`.
    const subject = { events: 'events', 'friend-challenges': 'challenges', corvane: 'salons' }[
      kind!
    ];
    // The order counts too: members are told in the order of the store's accounts. The one who
    // made the change is among them, because leaving out the sender's phone is up to the replaced
    // `emitTo`.
    expect(told).toEqual(members.map((id) => [id, { subjects: [`${subject} ${uuid}`] }]));
  }
});

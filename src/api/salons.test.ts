import { interrupt } from '../testing/interrupt';
import { storeSession } from '../testing/storeSession';
import { auth } from './auth';
import { salons } from './salons';

const SALON = '5a000000-0000-4000-8000-000000000001';

test.each([
  ['editMessage', 'Corrigé'],
  ['pin', true],
  ['react', '😂'],
  ['removeReaction', '😂'],
  ['removeMessage', new Date().toISOString()],
] as [keyof typeof salons, ...unknown[]][])(
  'after a lost answer, %s has succeeded only when the message was changed',
  async (name, ...values) => {
    const { data: session } = await auth.login('034 00 000 02', 'demo-1234');
    await storeSession(session);
    const { data: sent } = await salons.send(SALON, { content: 'Voilà', reply_to_uuid: null });
    const message = sent!.uuid;
    if (name === 'removeReaction') await salons.react(SALON, message, '😂');

    let arrives = false;
    interrupt((request, answer) =>
      request.startsWith('GET')
        ? undefined
        : Promise.resolve(arrives && answer()).then(() => Promise.reject(new TypeError('cut'))),
    );
    const change = salons[name] as (...args: unknown[]) => Promise<{ success: boolean }>;
    await expect(change(SALON, message, ...values)).rejects.toThrow();
    arrives = true;
    await expect(change(SALON, message, ...values)).resolves.toMatchObject({ success: true });
    jest.restoreAllMocks();
  },
);

test('an old message whose unpinning never arrived is still pinned', async () => {
  const { data: session } = await auth.login('034 00 000 02', 'demo-1234');
  await storeSession(session);
  const { data: pinned } = await salons.pinned(SALON);
  interrupt((request) =>
    request.startsWith('GET') ? undefined : Promise.reject(new TypeError('cut')),
  );
  await expect(salons.pin(SALON, pinned![0]!.uuid, false)).rejects.toThrow();
  jest.restoreAllMocks();
});

test('a message that is only too old for the list does not pass for deleted', async () => {
  const { data: session } = await auth.login('034 00 000 02', 'demo-1234');
  await storeSession(session);
  const { data: all } = await salons.messages(SALON, { limit: 200 });
  const { uuid, created_at: writtenAt } = all![0]!;
  interrupt((request) =>
    request.startsWith('GET')
      ? Response.json({ success: true, data: all!.slice(-60) })
      : Promise.reject(new TypeError('cut')),
  );
  await expect(salons.removeMessage(SALON, uuid, writtenAt)).rejects.toThrow(/Vérifiez/);
  jest.restoreAllMocks();
});

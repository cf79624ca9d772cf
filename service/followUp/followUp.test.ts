import type { Borrow } from '../../src/api/borrows';
import type { SentSuiviRow, SuiviActor, SuiviCoverage, SuiviFigures } from '../../src/api/followUp';
import type { Notification } from '../../src/api/notifications';
import { testClient } from '../testClient';

const ADMIN = '034 00 000 05';
const SUPER = '034 00 000 06';
const BORROWER = '034 00 000 01';
/** The first member waits for it; its holder, the fourth, cannot hand it over now. */
const BOOK = 'Fixer un budget à deux';

function followUpClient() {
  const client = testClient();
  const { send, signIn } = client;
  const view = async <Data>(query: string) =>
    (await send<SuiviFigures & Data>('GET', `/api/admin/borrows/suivi?${query}`)).data;
  return {
    ...client,
    view,
    rows: async (tab: string, q = '') =>
      (await view<{ rows: SentSuiviRow[] }>(`view=requests&tab=${tab}&q=${encodeURIComponent(q)}`))
        .rows,
    act: (row: SentSuiviRow | undefined, action: string, note?: string) =>
      send('POST', `/api/admin/borrows/${row?.borrowUuid}/${action}`, note ? { note } : {}),
    requestOf: async (phone: string, title: string) => {
      await signIn(phone);
      const { data } = await send<Borrow[]>('GET', '/api/borrows/mine');
      return data.find((loan) => loan.title === title);
    },
    newsOf: async (phone: string) => {
      await signIn(phone);
      const { data } = await send<Notification[]>('GET', '/api/notifications');
      return data.map(({ type }) => type);
    },
  };
}

test('only super-administrators follow requests, and others keep their session', async () => {
  const { signIn, send } = followUpClient();
  await signIn(ADMIN);
  const answer = await send<unknown, { status?: string }>(
    'GET',
    '/api/admin/borrows/suivi?view=actors',
  );
  expect(answer).toMatchObject({ success: false, httpStatus: 403 });
  expect(answer.status).toBeUndefined();
});

test('a request that its holder had accepted, and then cannot fulfil, is there to settle', async () => {
  const { send, signIn, rows, requestOf, store } = followUpClient();
  const request = await requestOf(BORROWER, 'Flore des Hautes Terres');
  expect(store.loans.find(({ uuid }) => uuid === request?.uuid)?.status).toBe('accepted');
  await signIn('034 00 000 03');
  await send('PATCH', `/api/borrows/${request?.uuid}/respond`, { action: 'unavailable' });
  await signIn(SUPER);
  expect(await rows('atrier', 'flore')).toMatchObject([{ borrowUuid: request?.uuid }]);
});

test('a request that is closed leaves the borrower free, and the copy where it was', async () => {
  const { signIn, rows, act, requestOf, newsOf, store } = followUpClient();
  const request = await requestOf(BORROWER, BOOK);
  const copyId = store.loans.find(({ uuid }) => uuid === request?.uuid)?.copyId;
  const place = () => store.copies.find(({ id }) => id === copyId)?.place;
  const before = place();

  await signIn(SUPER);
  const [row] = await rows('atrier', 'fixer miora');
  expect(row).toMatchObject({ borrowUuid: request?.uuid, relayed: true });
  expect(await act(row, 'note', ' Vu avec Njaka. ')).toMatchObject({ success: true });
  expect((await rows('atrier', BOOK))[0]?.notes).toHaveLength(1);
  expect(await act(row, 'close')).toMatchObject({ success: true });
  expect(store.adminLog.at(-1)).toMatchObject({ action: 'close_borrow', target_key: BOOK });
  expect((await rows('historique', BOOK))[0]?.status).toBe('cancelled');

  expect(await requestOf(BORROWER, BOOK)).toBeUndefined();
  expect(place()).toEqual(before);
  expect((await newsOf(BORROWER))[0]).toBe('borrow_request_expired');
});

test('a request that is passed on keeps its place, and waits with the new holder', async () => {
  const { signIn, rows, act, store } = followUpClient();
  await signIn(SUPER);
  const [row] = await rows('fallback', 'Heidi');
  expect(row?.copy).toBeNull();
  expect(await act(row, 'relance')).toMatchObject({ success: false });
  const loan = store.loans.find(({ uuid }) => uuid === row?.borrowUuid)!;
  const { created_at, copyId } = loan;

  expect(await act(row, 'reassign')).toMatchObject({ success: true });
  expect(loan).toMatchObject({ created_at, status: 'pending' });
  expect(loan.copyId).not.toBe(copyId);
  const news = store.notifications.slice(-2).map(({ type, accountId }) => [type, accountId]);
  expect(news).toEqual([
    ['borrow_request', expect.any(Number)],
    ['borrow_reassigned', loan.borrowerId],
  ]);
  // Sent again after a lost answer, it does not move on to a third holder.
  const next = loan.copyId;
  await act(row, 'reassign');
  expect(loan.copyId).toBe(next);
});

test('a reminder reaches whoever has to answer', async () => {
  const { signIn, rows, act, newsOf } = followUpClient();
  await signIn(SUPER);
  const [row] = await rows('atrier', BOOK);
  await act(row, 'relance');
  expect((await rows('atrier', BOOK))[0]?.lastReminderAt).toBeTruthy();
  expect((await newsOf('034 00 000 04'))[0]).toBe('borrow_request_reminder');
});

test('the figures agree with the lists, and a wider radius leaves fewer places without a relay', async () => {
  const { signIn, view, rows } = followUpClient();
  await signIn(SUPER);
  const { tabs, actors } = await view<{ actors: SuiviActor[] }>('view=actors');
  expect(await rows('atrier')).toHaveLength(tabs!.atraiter!);
  expect(await rows('fallback')).toHaveLength(tabs!.fallback!);
  const sum = (of: (actor: SuiviActor) => unknown) =>
    actors.reduce((total, actor) => total + Number(of(actor)), 0);
  expect(sum(({ relayees }) => relayees)).toBe(tabs!.atraiter);
  expect(sum(({ sansReponse }) => sansReponse)).toBe(tabs!.sansreponse);

  const missing = async (radius: number) => {
    const { coverage } = await view<{ coverage: SuiviCoverage }>(`view=coverage&radius=${radius}`);
    const { proposals = [], watch = [], covered = [], kpis } = coverage;
    expect(kpis).toMatchObject({
      zonesADeployer: proposals.length,
      zonesCouvertes: covered.length,
    });
    return proposals.length + watch.length;
  };
  const [near, wide] = [await missing(1), await missing(10)];
  expect(near).toBeGreaterThan(wide);
  expect(wide).toBeGreaterThan(0);
});

import type { AdminBorrowRow } from '../../src/api/adminBorrows';
import type { AdminDashboardSummary } from '../../src/api/adminMembers';
import type { Borrow } from '../../src/api/borrows';
import type { Notification } from '../../src/api/notifications';
import { addLoan } from '../borrows/addLoan';
import { passTime } from '../demo';
import { newId } from '../store';
import { testClient } from '../testClient';

const SUPER = '034 00 000 06';
const ADMIN = '034 00 000 05';

function association() {
  const { store, send, signIn } = testClient();
  const as = async <Data>(phone: string, method: string, path: string, body?: object) => {
    await signIn(phone);
    return send<Data>(method, path, body);
  };
  const list = async (
    search: string,
    status = 'active,overdue,pending,accepted,relay_pending,return_pending',
  ) => {
    const query = new URLSearchParams({ status, search });
    return (await as<AdminBorrowRow[]>(ADMIN, 'GET', `/api/admin/borrows?${query}`)).data;
  };
  const loanOf = async (title: string) => (await list(title))[0] as AdminBorrowRow;
  const act = async (title: string, action: string, body: object, phone = SUPER) => {
    const { borrow_uuid: uuid } = await loanOf(title);
    return as(
      phone,
      action === 'extend' ? 'PATCH' : 'POST',
      `/api/admin/borrows/${uuid}/${action}`,
      body,
    );
  };
  /** What the member's own phone says of a book. */
  const mine = async (phone: string, title: string) =>
    (await as<Borrow[]>(phone, 'GET', '/api/borrows/mine?limit=100')).data.find(
      (loan) => loan.title === title,
    );
  const placeOf = (uuid?: string | null) => store.copies.find((copy) => copy.uuid === uuid)?.place;
  return { store, as, list, loanOf, act, mine, placeOf };
}

test('a loan is found by book, member and number, with whoever waits for it', async () => {
  const { list } = association();
  const found = await list('bel-ami njaka');
  expect(found).toMatchObject([{ borrow_status: 'active', queue_count: 3, days_overdue: 0 }]);
  expect(found).toMatchObject([{ member_name: 'Njaka Ramaroson', owner_name: 'Njaka Ramaroson' }]);
  expect(await list('+261 34 00 000 04', 'active')).toEqual(found);
  expect(await list('bel-ami', 'overdue')).toEqual([]);
});

test('a book in its days of grace stands among the running loans, and in their figure', async () => {
  const { store, as, list } = association();
  const running = async () =>
    (await as<AdminDashboardSummary>(ADMIN, 'GET', '/api/admin/dashboard')).data.borrows?.active;
  passTime(store, 6 * 24);
  expect(await list('bel-ami njaka', 'active')).toMatchObject([{ borrow_status: 'relay_pending' }]);
  expect(await running()).toBe((await list('', 'active')).length);
});

test('more time shows on the phone of the borrower, who is told, twice at most', async () => {
  const { act, as, loanOf, mine } = association();
  const { due_date: due } = await loanOf('Bel-Ami');
  expect(await act('Bel-Ami', 'extend', { extraDays: 61 }, ADMIN)).toMatchObject({
    success: false,
  });
  await act('Bel-Ami', 'extend', { extraDays: 7 }, ADMIN);
  await act('Bel-Ami', 'extend', { extraDays: 3, note: 'Pluies' }, ADMIN);
  const later = new Date(Date.parse(due ?? '') + 10 * 24 * 3600 * 1000).toISOString();
  expect(await mine('034 00 000 04', 'Bel-Ami')).toMatchObject({ due_date: later });
  const [news] = (await as<Notification[]>('034 00 000 04', 'GET', '/api/notifications')).data;
  expect(news).toMatchObject({ title: 'Votre emprunt est prolongé' });
  expect(await act('Bel-Ami', 'extend', { extraDays: 7 }, ADMIN)).toMatchObject({ success: false });
  expect(await loanOf('Bel-Ami')).toMatchObject({
    admin_extended_count: 2,
    admin_extended_days: 10,
  });
});

test('a closed loan leaves its copy where the administrator says, or with its lender', async () => {
  const { act, mine, loanOf, placeOf } = association();
  const moved = await loanOf('Bel-Ami');
  const kept = await loanOf('Sans famille');
  const before = placeOf(kept.book_copy_uuid);
  expect(await act('Bel-Ami', 'force-close', { depotId: 2 }, ADMIN)).toMatchObject({
    httpStatus: 403,
  });
  expect(await act('Bel-Ami', 'force-close', { depotId: 999 })).toMatchObject({ success: false });
  expect(await act('Bel-Ami', 'force-close', { depotId: 2 })).toMatchObject({ success: true });
  expect(await act('Sans famille', 'force-close', {})).toMatchObject({ success: true });
  expect(await mine('034 00 000 04', 'Bel-Ami')).toMatchObject({ status: 'returned' });
  expect(placeOf(moved.book_copy_uuid)).toEqual({ type: 'depot', id: 2 });
  expect(placeOf(kept.book_copy_uuid)).toEqual(before);
});

test('a request gets the book without a scan, but not from a member who still reads it', async () => {
  const { store, as, act, mine, loanOf } = association();
  await act('Les Fleurs du mal', 'force-transfer', { action: 'transfer_to_borrower' });
  expect(await mine('034 00 000 01', 'Les Fleurs du mal')).toMatchObject({
    status: 'active',
    days_left: 14,
  });

  const { book_copy_uuid: uuid } = await loanOf('Bel-Ami');
  const copy = store.copies.find((each) => each.uuid === uuid)!;
  addLoan(store, copy, { borrowerId: 2, due_days: 14, uuid: 'asked' });
  const body = { action: 'transfer_to_borrower' };
  expect(await as(SUPER, 'POST', '/api/admin/borrows/asked/force-transfer', body)).toMatchObject({
    success: false,
    message: "Cet exemplaire est encore chez Njaka Ramaroson : clôturez d'abord cet emprunt.",
  });
  expect(await mine('034 00 000 04', 'Bel-Ami')).toMatchObject({ status: 'active' });
});

test('who is to get another copy does not stand in line for the lent one', async () => {
  const { store, act, loanOf } = association();
  const { book_copy_uuid: uuid } = await loanOf('Bel-Ami');
  const copy = store.copies.find((each) => each.uuid === uuid)!;
  const free = { ...copy, id: newId(store), uuid: 'free' };
  store.copies.push(free);
  const line = store.reservations.filter(({ bookUuid }) => bookUuid === copy.bookUuid);
  line.forEach((row) => (row.copyId = free.id));
  expect(await loanOf('Bel-Ami')).toMatchObject({ queue_count: 0, queue_members: [] });
  expect(await act('Bel-Ami', 'force-transfer', { action: 'transfer_to_next' })).toMatchObject({
    message: "Personne d'autre n'attend ce livre.",
  });
});

test('the next in line gets the book; who is taken out of the line is told', async () => {
  const { store, act, as, loanOf, mine } = association();
  const { queue_members: line = [] } = await loanOf('Bel-Ami');
  const [first, second] = line ?? [];
  const entryUuid = first?.borrow_uuid;
  expect(await as(SUPER, 'POST', '/api/admin/borrows/queue/eject', { entryUuid })).toMatchObject({
    data: { queue_count: 2 },
  });
  const [news] = (await as<Notification[]>(ADMIN, 'GET', '/api/notifications')).data;
  expect(news).toMatchObject({ title: "Vous n'êtes plus dans la file" });

  await act('Bel-Ami', 'force-transfer', { action: 'transfer_to_next' });
  expect(await mine('034 00 000 04', 'Bel-Ami')).toMatchObject({ status: 'returned' });
  const [last] = (await as<Notification[]>('034 00 000 04', 'GET', '/api/notifications')).data;
  expect(last).toMatchObject({ title: 'Emprunt clôturé' });
  expect(store.notifications.at(-1)).toMatchObject({ title: 'Votre emprunt commence' });
  expect(await loanOf('Bel-Ami')).toMatchObject({
    member_name: second?.borrower_name,
    queue_count: 1,
  });
});

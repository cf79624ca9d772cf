/*
 * Checks when a repeated request gets the remembered answer and when it is worked out again.
 * Repeating a cancellation is harmless, whereas another action, a new session, a used code or a
 * further extension must be judged by the present state.
 */
import type { AdminBorrowRow } from '../src/api/adminBorrows';
import type { Borrow } from '../src/api/borrows';
import type { QrPayload } from '../src/api/handovers';
import { testClient } from './testClient';

test('a change that is sent again after a lost answer gets the first answer, for a minute', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const { data } = await send<Borrow[]>('GET', '/api/borrows/mine?status=pending');
  const cancel = () => send('PATCH', `/api/borrows/${data[0]?.uuid}/cancel`);
  expect(await cancel()).toMatchObject({ success: true });
  // Another request in between must not push out the remembered answer.
  await send('POST', '/api/presence/query', { uuids: [] });
  expect(await cancel()).toMatchObject({ success: true, httpStatus: 200 });

  // One second past the minute: the cancellation is now judged anew, and refused because the loan
  // is no longer pending.
  const later = Date.now() + 61_000;
  const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
  expect(await cancel()).toMatchObject({ success: false, httpStatus: 409 });
  clock.mockRestore();
});

test('a change made by somebody else, or another way, is still refused', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 02');
  const { data } = await send<Borrow[]>('GET', '/api/borrows/incoming-requests');
  const answer = (action: string) =>
    send('PATCH', `/api/borrows/${data[0]?.uuid}/respond`, { action });
  expect(await answer('reject')).toMatchObject({ success: true });
  expect(await answer('accept')).toMatchObject({ success: false });
  // Signing in again, even as the same member, ends the claim to the earlier answer.
  await signIn('034 00 000 02');
  expect(await answer('reject')).toMatchObject({ success: false });
});

test('a code that was used is not given again', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 02');
  const { data } = await send<Borrow[]>('GET', '/api/borrows/incoming-requests');
  const uuid = data[0]?.uuid;
  const ask = () => send<QrPayload>('POST', `/api/qr/borrows/${uuid}/peer-handover`);
  // Until the code is used, asking twice gives the same token.
  expect((await ask()).data.token).toEqual((await ask()).data.token);
  // Stands for the handover having taken place, without going through the scan.
  store.loans.find((loan) => loan.uuid === uuid)!.status = 'active';
  expect(await ask()).toMatchObject({ success: false, httpStatus: 409 });
});

test('an extension beyond the limit is refused, though it says the same as the one before', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 05');
  const { data } = await send<AdminBorrowRow[]>('GET', '/api/admin/borrows?status=active');
  const extend = () =>
    send('PATCH', `/api/admin/borrows/${data[0]?.borrow_uuid}/extend`, { extraDays: 7 });
  // All three requests are identical. If answers were repeated here, the third would succeed like
  // the second, so its refusal shows that each one is counted.
  await extend();
  expect(await extend()).toMatchObject({ success: true });
  expect(await extend()).toMatchObject({ success: false });
});

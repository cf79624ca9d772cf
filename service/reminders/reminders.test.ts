/*
 * Runs the reminder routes from end to end on the demo data: the list, one push notice, one
 * e-mail, the bulk mailing, the refusals and the borrower's own notifications. The steps share one
 * client and one store, so their order matters: each request is made as the member who signed in
 * last, and later checks rely on the notice sent earlier.
 */
import type { AdminDashboardSummary } from '../../src/api/adminMembers';
import type { Notification } from '../../src/api/notifications';
import type { BorrowReminder, SentMails } from '../../src/api/reminders';
import { testClient } from '../testClient';

const REMINDERS = '/api/admin/reminders';

test('a reminder reaches its borrower, in the app and by e-mail', async () => {
  const { send, signIn, store } = testClient();
  await signIn('034 00 000 06');
  const read = async () =>
    (await send<BorrowReminder[]>('GET', `${REMINDERS}?days=5&limit=100`)).data;
  const rows = await read();
  const dates = rows.map((row) => row.due_date);
  // The copy matters: sort works in place, so sorting the list itself would compare it with
  // itself.
  expect(dates).toEqual([...dates].sort());
  const { data: counted } = await send<AdminDashboardSummary>('GET', '/api/admin/dashboard');
  expect(rows.filter((row) => row.borrow_status === 'overdue')).toHaveLength(
    counted.borrows?.overdue ?? 0,
  );
  expect(rows.every((row) => row.days_remaining <= 5)).toBe(true);

  // Others wait for this book, so it is not overdue during the days of grace.
  const due = rows.find((row) => row.title === 'Le Rouge et le Noir')!;
  expect(due).toMatchObject({
    member_name: 'Miora Rasolofonirina',
    days_remaining: 2,
    queue_count: 7,
  });
  // Passing it on to the next reader would be refused now.
  expect(due.facebook_message).toMatch(
    /Déposez « Le Rouge et le Noir » à un relais d'ici le .*\n7 membres l'attendent/,
  );
  await send('POST', `${REMINDERS}/${due.borrow_uuid}/notify`, { channel: 'push' });
  await send('POST', `${REMINDERS}/${due.borrow_uuid}/email`);
  // The match also fixes the length, so the push notice before it must not have written a mail.
  expect(store.sentMails).toMatchObject([{ to: 'membre1@tezi-varandel.example' }]);
  const noted = (await read()).find((row) => row.borrow_uuid === due.borrow_uuid);
  // Without a noted date, Date.parse gives NaN, which is greater than nothing, so the check fails.
  expect(Date.parse(noted?.last_notified_at ?? '')).toBeGreaterThan(Date.now() - 60_000);

  const { data } = await send<SentMails>('POST', `${REMINDERS}/email-all`);
  // Of 34 late loans of active members one borrower has no address: 34 - 33 = 1.
  expect(data).toEqual({ sent: 33, failed: 0, no_email: 1 });

  await signIn('034 00 000 05');
  expect(await send('POST', `${REMINDERS}/email-all`)).toMatchObject({ success: false });
  await signIn('034 00 000 01');
  expect(await send('GET', REMINDERS)).toMatchObject({ success: false });
  const { data: bell } = await send<Notification[]>('GET', '/api/notifications');
  expect(bell[0]).toMatchObject({
    type: 'borrow_reminder_push',
    data: { borrowUuid: due.borrow_uuid },
  });

  // Suspended members cannot give a book back, so no e-mail asks for it.
  store.accounts.find(({ phone }) => phone === due.member_phone)!.status = 'suspended';
  // The last sign-in was the borrower's, who may not send reminders.
  await signIn('034 00 000 06');
  const mail = await send('POST', `${REMINDERS}/${due.borrow_uuid}/email`);
  expect(mail.message).toBe('Miora Rasolofonirina est suspendu : appelez ce membre.');
});

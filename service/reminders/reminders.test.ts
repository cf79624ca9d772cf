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
  expect(dates).toEqual([...dates].sort());
  expect(rows.filter((row) => row.borrow_status === 'overdue')).toHaveLength(35);
  expect(rows.every((row) => row.days_remaining <= 5)).toBe(true);

  const late = rows.find((row) => row.title === 'Le Rouge et le Noir')!;
  expect(late).toMatchObject({ member_name: 'Miora Rasolofonirina', days_overdue: 1, queue_count: 7 });
  expect(late.facebook_message).toContain("7 membres l'attendent : merci de le transmettre à Njaka");
  await send('POST', `${REMINDERS}/${late.borrow_uuid}/notify`, { channel: 'push' });
  await send('POST', `${REMINDERS}/${late.borrow_uuid}/email`);
  expect(store.sentMails).toMatchObject([{ to: 'membre1@tezi-varandel.example' }]);
  const noted = (await read()).find((row) => row.borrow_uuid === late.borrow_uuid);
  expect(Date.parse(noted?.last_notified_at ?? '')).toBeGreaterThan(Date.now() - 60_000);

  const { data } = await send<SentMails>('POST', `${REMINDERS}/email-all`);
  expect(data).toEqual({ sent: 34, failed: 0, no_email: 1 });

  await signIn('034 00 000 05');
  expect(await send('POST', `${REMINDERS}/email-all`)).toMatchObject({ success: false });
  await signIn('034 00 000 01');
  expect(await send('GET', REMINDERS)).toMatchObject({ success: false });
  const { data: bell } = await send<Notification[]>('GET', '/api/notifications');
  expect(bell[0]).toMatchObject({ type: 'borrow_reminder_push', data: { borrowUuid: late.borrow_uuid } });
});

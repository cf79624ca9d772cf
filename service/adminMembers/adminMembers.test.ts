/*
 * Exercises the administration of members mostly through HTTP requests, plus the comparison of
 * names on its own. Each test makes its own client, and the latest signIn decides who sends the
 * requests that follow. Several tests build on the order of their steps: a refused request must
 * leave the state as it was for the next one, and the log or the notifications are read at the end
 * to see what was kept.
 */
import type { AdminMember, SuspendedMember } from '../../src/api/adminMembers';
import type { User } from '../../src/api/auth';
import type { AuditLogEntry } from '../../src/api/configuration';
import type { Notification } from '../../src/api/notifications';
import { testClient } from '../testClient';
import { similarity } from './similarNames';

const [MEMBER, ADMIN, SUPER] = ['034 00 000 01', '034 00 000 05', '034 00 000 06'];
const uuid = (id: number) => `a0000000-0000-4000-8000-${String(id).padStart(12, '0')}`;

// One row for each way to match. The second pair differs by one letter, the third by a whole added
// word (six changes, above the three that count as typos), and the last gives null, which the
// optional chaining turns into undefined.
test.each([
  ['Ratsimihetry Kanto', 'Kanto Ratsimihetry', 'exact_normalized'],
  ['Tahina Rakotomavo', 'Tahina Rakotomavao', 'levenshtein'],
  ['Fenitra Rabemanana', 'Fenitra Rabemanana Andry', 'substring'],
  ['Hery Rakoto', 'Miora Rasolofonirina', undefined],
])('%s and %s: %s', (one, other, type) => {
  expect(similarity(one, other)?.match_type).toBe(type);
});

test('a registration is decided once, and the log says by whom', async () => {
  const { send, signIn } = testClient();
  await signIn(ADMIN);
  const { data, pagination } = await send<AdminMember[], { pagination: { total: number } }>(
    'GET',
    '/api/admin/members?status=pending_admin&limit=1',
  );
  // The page is limited to one row, yet the total still counts all the pending registrations.
  expect(pagination.total).toBe(8);
  const path = `/api/admin/members/${data[0]?.uuid}`;
  // A blank reason is refused before anything is decided, so the approval on the next line still
  // finds the registration pending. The second rejection then fails because it no longer is.
  expect(await send('PATCH', `${path}/reject`, { reason: ' ' })).toMatchObject({ success: false });
  expect(await send('PATCH', `${path}/approve`, {})).toMatchObject({ success: true });
  expect(await send('PATCH', `${path}/reject`, { reason: 'x' })).toMatchObject({ success: false });
  const { data: log } = await send<AuditLogEntry[]>('GET', '/api/admin/logs?filter=members');
  // Neither refused rejection may leave an entry, so the approval stands at the head of the log.
  expect(log[0]).toMatchObject({
    action: 'approve_member',
    target_key: data[0]?.name,
    admin_id: 5,
  });
});

test('the log tells of books too, but of nobody who is no administrator', async () => {
  const { send, signIn } = testClient();
  const add = (title: string) =>
    send('POST', '/api/books', {
      title,
      author: 'Inconnu',
      condition_state: 'Bon état',
      initial_copy_count: 1,
      initial_copy_location_type: 'member',
    });
  await signIn(ADMIN);
  expect(await add('Contes du soir')).toMatchObject({ success: true });
  // This member is no administrator: the book is created, but the head of the log must stay the
  // one added before.
  await signIn('034 00 000 03');
  expect(await add('Contes du matin')).toMatchObject({ success: true });
  await signIn(ADMIN);
  const { data: log } = await send<AuditLogEntry[]>('GET', '/api/admin/logs');
  expect(log[0]).toMatchObject({ action: 'book_create', target_key: 'Contes du soir' });
});

test('deletions, rewards, verdicts and both ends of a pause stand in the log', async () => {
  const { store, send, signIn } = testClient();
  // The account needs a certificate, since the verdict on one that is missing is refused with 409
  // and would not be logged.
  const applicant = store.accounts.find((account) => account.residence_doc_url)!;
  const [comment] = store.comments;
  const review = `/api/reviews/${comment?.reviewUuid}`;
  await signIn(SUPER);
  await send('POST', '/api/admin/borrows/pause', { reason: 'Inventaire' });
  await send('POST', '/api/admin/borrows/resume', {});
  await send('PATCH', `/api/admin/members/${applicant.uuid}/verify-residence-doc`, { verified: 0 });
  await send('PUT', `/api/games/admin/${store.games[0]?.code}/rewards`, { rewards: [] });
  // The comment is deleted while its review still exists.
  await send('DELETE', `${review}/comments/${comment?.uuid}/admin`);
  await send('DELETE', review);
  // Six actions were carried out, so a limit of six reads just those. Sorting them leaves the
  // order of the entries out of this test.
  const { data: log } = await send<AuditLogEntry[]>('GET', '/api/admin/logs?limit=6');
  expect(log.map(({ action }) => action).sort()).toEqual([
    'comment_delete',
    'disable_setting',
    'enable_setting',
    'game_rewards',
    'refuse_certificate_member',
    'review_delete',
  ]);
});

test('nobody acts on themselves or on a super-administrator, and only those on administrators', async () => {
  const { send, signIn } = testClient();
  const suspension = { reason: 'Autre chose', durationDays: 7 };
  const suspend = async (id: number) =>
    (
      await send<unknown, { success: boolean }>(
        'PATCH',
        `/api/admin/members/${uuid(id)}/suspend`,
        suspension,
      )
    ).success;
  await signIn(ADMIN);
  // Refused for three reasons: 5 is the signed-in administrator, 6 a super-administrator, and 90
  // another administrator, whom a plain one may not touch.
  expect([await suspend(5), await suspend(6), await suspend(90)]).toEqual([false, false, false]);
  expect(await suspend(1)).toBe(true);
  expect((await signIn(MEMBER)).data.user).toMatchObject({ status: 'suspended' });
  // A suspended member can still sign in and learn the status, but other requests are answered
  // with 403.
  expect(await send('GET', '/api/books')).toMatchObject({ httpStatus: 403, status: 'suspended' });
  await signIn(SUPER);
  const { data } = await send<SuspendedMember[]>('GET', '/api/admin/sanctions');
  // Slightly less than seven days are left by now, and rounding up makes that 7 again.
  expect(data.find((row) => row.uuid === uuid(1))).toMatchObject({ days_remaining: 7 });
  expect(await send('PATCH', `/api/admin/members/${uuid(1)}/reactivate`, {})).toMatchObject({
    success: true,
  });
  expect((await signIn(MEMBER)).data.user).toMatchObject({ status: 'active' });
  // Only super-administrators can lift the suspension of an administrator.
  await signIn(SUPER);
  // The same account that a plain administrator could not suspend above; the role of the caller
  // makes the difference.
  expect(await suspend(90)).toBe(true);
  await signIn(ADMIN);
  expect(await send('PATCH', `/api/admin/members/${uuid(90)}/reactivate`, {})).toMatchObject({
    success: false,
  });
});

// Member 2 becomes administrator, contributor and relay member in turn, then signs in to see the
// sum of it. Becoming a contributor must not overwrite the role of administrator.
test('an administrator who writes stays one, and a setting is felt at once', async () => {
  const { send, signIn } = testClient();
  await signIn(SUPER);
  await send('PATCH', `/api/admin/members/${uuid(2)}/promote`, {});
  await send('POST', `/api/contributors/${uuid(2)}/promote`, {});
  await send('PATCH', '/api/admin/settings/borrow_limit', { value: '7' });
  await send('PATCH', '/api/admin/settings/borrow_duration_default', { value: '10' });
  await send('PATCH', '/api/admin/settings/borrow_duration_min', { value: '10' });
  // A refused value must leave the earlier one in place: the limit is still expected to be 7
  // below.
  expect(await send('PATCH', '/api/admin/settings/borrow_limit', { value: '99' })).toMatchObject({
    success: false,
  });
  // Comes last among the promotions, because the first notification in the list is expected to be
  // this one.
  await send('PATCH', `/api/admin/members/${uuid(2)}/promote-relay`, {});
  await signIn('034 00 000 02');
  const { data } = await send<User>('GET', '/api/auth/me');
  expect(data).toMatchObject({
    role: 'admin',
    is_contributor: true,
    borrow_limit: 7,
    borrow_duration_default: 10,
    borrow_duration_min: 10,
  });
  const { data: bell } = await send<Notification[]>('GET', '/api/notifications');
  // The notification leads to the member's space, where the opening hours are set.
  expect(bell[0]).toMatchObject({ type: 'account_update', data: { action: 'relay_promotion' } });
  // Being an administrator is not enough for the secrets, even right after the promotion.
  expect(await send('GET', '/api/admin/secrets')).toMatchObject({ httpStatus: 403 });
});

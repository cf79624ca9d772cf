import type { User } from '../api/auth';
import { quickActionsFor } from './quickActions';

const member = { role: 'user', is_relay_member: 0, is_contributor: 0 } as User;

test.each([
  [{}, 'borrow scan-qr nearby find-relay review messages'],
  [
    { is_relay_member: 1 as const },
    'borrow scan-qr add-book nearby find-relay review relay-exchange relay-prep messages',
  ],
  [{ is_contributor: true }, 'borrow scan-qr nearby find-relay review messages salon'],
  [
    { role: 'super_admin' as const, is_contributor: 1 as const },
    'dashboard borrow scan-qr add-book find-relay messages',
  ],
])('a member with %j is offered: %s', (rights, offered) => {
  expect(
    quickActionsFor({ ...member, ...rights })
      .map(({ id }) => id)
      .join(' '),
  ).toBe(offered);
});

/*
 * Compares the labels in their order; flags may be 1 and 0 or booleans, and the role "contributor"
 * alone gives no badge.
 */
import { getRoleBadges } from './roleBadges';

test.each([
  [{ role: 'super_admin', is_relay_member: 1 }, 'Super Admin, Relais'],
  [{ role: 'admin', is_relay_member: 0, is_contributor: true }, 'Admin, Contributeur'],
  [{ role: 'contributor', is_relay_member: false }, ''],
  [null, ''],
] as const)('%j has the badges "%s"', (member, badges) => {
  expect(
    getRoleBadges(member)
      .map(({ label }) => label)
      .join(', '),
  ).toBe(badges);
});

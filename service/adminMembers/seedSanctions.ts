/*
 * Gives each suspended account one sanction to match, numbered from 1 and dated 9, 39, 69 days ago
 * and so on; 30 days long if the account has an end date.
 */
import { daysAgo } from '../demoValues';
import type { Account } from '../members/members';
import type { Sanction } from './sanctions';

export const seedSanctions = (accounts: Account[]): Sanction[] =>
  accounts
    .filter(({ status }) => status === 'suspended')
    .map(({ id, suspension_reason: reason, suspended_until: until }, index) => ({
      id: index + 1,
      memberId: id,
      type: 'suspension',
      reason: reason ?? null,
      duration_days: until ? 30 : null,
      note: null,
      adminId: 5,
      created_at: daysAgo(9 + 30 * index),
    }));

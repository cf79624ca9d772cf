/*
 * Counts members, books and loans afresh from the store at each request. The suspended figure uses
 * isShutOut, the same filter as the list of sanctions, so it includes members who disabled their
 * own accounts and leaves out the deleted ones.
 */
import { Hono } from 'hono';

import type { AdminDashboardSummary } from '../../src/api/adminMembers';
import { openLoans } from '../adminBorrows/loanRows';
import { ok } from '../http';
import { type MemberEnv, adminsOnly } from '../signedIn';
import { isShutOut } from './sanctions';

export const dashboard = new Hono<MemberEnv>();

dashboard.get('/', adminsOnly, (c) => {
  const { store } = c.var;
  const { accounts, titles } = store;
  // Counted from the list that opens when an administrator presses the figure.
  const loans = (...statuses: string[]) => openLoans(store, statuses).length;
  return ok<AdminDashboardSummary>(c, {
    users: {
      active: accounts.filter(({ status }) => status === 'active').length,
      suspended: accounts.filter(isShutOut).length,
    },
    books: { total: titles.length },
    borrows: { active: loans('active'), overdue: loans('overdue') },
    pending_borrow_requests: loans('pending', 'accepted'),
  });
});

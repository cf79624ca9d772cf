import { Hono } from 'hono';

import type { AdminDashboardSummary } from '../../src/api/adminMembers';
import { ok } from '../http';
import { openLoans } from '../oversight/loanRows';
import { type MemberEnv, adminsOnly } from '../signedIn';

/** The figures that administrators start their evening with. */
export const dashboard = new Hono<MemberEnv>();

dashboard.get('/', adminsOnly, (c) => {
  const { store } = c.var;
  const { accounts, titles } = store;
  // As many as the list shows to which the figure leads.
  const loans = (...statuses: string[]) => openLoans(store, statuses).length;
  const countOf = (status: string) => accounts.filter((account) => account.status === status).length;
  return ok<AdminDashboardSummary>(c, {
    users: { active: countOf('active'), suspended: countOf('suspended') },
    books: { total: titles.length },
    borrows: { active: loans('active'), overdue: loans('overdue') },
    pending_borrow_requests: loans('pending', 'accepted'),
  });
});

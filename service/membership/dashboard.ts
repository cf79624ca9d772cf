import { Hono } from 'hono';

import type { AdminDashboardSummary } from '../../src/api/adminMembers';
import { isAsked, isHandedOver } from '../books/catalogue';
import { ok } from '../http';
import { type MemberEnv, adminsOnly } from '../signedIn';

/** The figures that administrators start their evening with. */
export const dashboard = new Hono<MemberEnv>();

dashboard.get('/', adminsOnly, (c) => {
  const { accounts, loans, titles } = c.var.store;
  const now = new Date().toISOString();
  const running = loans.filter(isHandedOver);
  const countOf = (status: string) => accounts.filter((account) => account.status === status).length;
  return ok<AdminDashboardSummary>(c, {
    users: { active: countOf('active'), suspended: countOf('suspended') },
    books: { total: titles.length },
    borrows: {
      active: running.length,
      overdue: running.filter(({ due_date: due }) => due && due < now).length,
    },
    pending_borrow_requests: loans.filter(isAsked).length,
  });
});

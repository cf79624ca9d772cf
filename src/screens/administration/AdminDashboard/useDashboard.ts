import { adminMembers, type AdminDashboardSummary } from '../../../api/adminMembers';
import { catalogRequests } from '../../../api/catalogRequests';
import type { ApiResponse } from '../../../api/client/api';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import type { Counts } from './menu';

const totalOf = ({ success, pagination }: ApiResponse) =>
  success ? (pagination?.total ?? 0) : undefined;

/**
 * When one of the three requests gets no answer, all fail. When one is refused, only its own figures stay
 * as they were.
 */
async function ask() {
  const [summary, members, requests] = await Promise.all([
    adminMembers.dashboard(),
    adminMembers.list({ status: 'pending_admin', limit: 1 }),
    catalogRequests.list({ status: 'pending', limit: 1 }),
  ]);
  return {
    success: true,
    data: {
      summary: summary.success ? summary.data : undefined,
      pendingMembers: totalOf(members),
      pendingRequests: totalOf(requests),
    },
  };
}

export function useDashboard() {
  const { data, isLoading, isRefreshing, refresh } = useRecord(['admin', 'dashboard'], ask, {
    freshFor: 0,
    shows: ['members', 'requests', 'loans', 'books'],
  });
  const summary: AdminDashboardSummary = useLastKnown(data?.summary) ?? {};
  const counts: Counts = {
    pendingMembers: useLastKnown(data?.pendingMembers) ?? 0,
    pendingRequests: useLastKnown(data?.pendingRequests) ?? 0,
    overdue: Number(summary.borrows?.overdue ?? summary.overdue_borrows) || 0,
    suspended: Number(summary.users?.suspended ?? summary.suspended_members) || 0,
    activeMembers: Number(summary.users?.active) || 0,
    books: Number(summary.books?.total) || 0,
    activeBorrows: Number(summary.borrows?.active) || 0,
    askedBorrows: Number(summary.pending_borrow_requests) || 0,
    badges: {
      overdue: Number(summary.borrows?.overdue) || 0,
      suspended: Number(summary.users?.suspended) || 0,
    },
  };
  return { counts, isKnown: !!data, isLoading, isRefreshing, refresh };
}

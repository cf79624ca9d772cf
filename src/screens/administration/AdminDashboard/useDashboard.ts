import { adminMembers } from '../../../api/adminMembers';
import { catalogRequests } from '../../../api/catalogRequests';
import type { ApiResponse } from '../../../api/client/api';
import { attempt } from '../../../api/client/attempt';
import { NetworkError } from '../../../api/client/errors';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import type { Counts } from './menu';

const totalOf = (answer: ApiResponse | null) =>
  answer?.success ? (answer.pagination?.total ?? 0) : undefined;

/** When one of the three requests fails, only its own figures stay as they were. */
async function ask() {
  const [summary, members, requests] = await Promise.all([
    attempt(adminMembers.dashboard),
    attempt(() => adminMembers.list({ status: 'pending_admin', limit: 1 })),
    attempt(() => catalogRequests.list({ status: 'pending', limit: 1 })),
  ]);
  // Without a network, the figures of the last visit stay.
  if (!summary && !members && !requests) throw new NetworkError();
  return {
    success: true,
    data: {
      summary: summary?.success ? summary.data : undefined,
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
  const summary = useLastKnown(data?.summary);
  const { users, books, borrows } = summary ?? {};
  const count = (figure: unknown) => summary && (Number(figure) || 0);
  const counts: Counts = {
    pendingMembers: useLastKnown(data?.pendingMembers),
    pendingRequests: useLastKnown(data?.pendingRequests),
    overdue: count(borrows?.overdue ?? summary?.overdue_borrows),
    suspended: count(users?.suspended ?? summary?.suspended_members),
    activeMembers: count(users?.active),
    books: count(books?.total),
    activeBorrows: count(borrows?.active),
    askedBorrows: count(summary?.pending_borrow_requests),
    badges: { overdue: count(borrows?.overdue), suspended: count(users?.suspended) },
  };
  return { counts, isLoading, isRefreshing, refresh };
}

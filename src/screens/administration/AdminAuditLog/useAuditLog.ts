import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { configuration, type AuditLogEntry } from '../../../api/configuration';
import { secrets } from '../../../api/secrets';
import { useAuth } from '../../../app/AuthProvider';
import { usePaginatedList } from '../../../hooks/usePaginatedList';

const PAGE = 30;
const MOST_SECRETS = 100;

/** Where the rows come from: the log, or what stands in for it when the log cannot be read. */
type Source = 'audit' | 'secrets' | 'empty';

type Page = ApiResponse<AuditLogEntry[]> & { source: Source };

const pageOf = (rows: AuditLogEntry[], page: number, source: Source): Page => ({
  success: true,
  data: rows.slice((page - 1) * PAGE, page * PAGE),
  pagination: { hasMore: page * PAGE < rows.length },
  source,
});

/** Reads the log. Where that fails for a first page, the actions on credentials take its place. */
function createReader() {
  const inPlace = new Map<string, AuditLogEntry[]>();
  return async (filter: string, page: number, isSuperAdmin: boolean): Promise<Page> => {
    const rows = inPlace.get(filter);
    if (page > 1 && rows) return pageOf(rows, page, 'secrets');
    const asked = configuration.log({ page, limit: PAGE, filter });
    // A later page that fails is told to the list: the next scroll asks for it again.
    if (page > 1) return { ...(await asked), source: 'audit' };
    inPlace.delete(filter);
    const answer = await asked.catch(() => null);
    if (answer?.success) return { ...answer, source: 'audit' };
    const own = isSuperAdmin ? await secrets.log(MOST_SECRETS).catch(() => null) : null;
    if (!own?.success || !own.data) return pageOf([], 1, 'empty');
    inPlace.set(filter, own.data);
    return pageOf(own.data, 1, 'secrets');
  };
}

/** What administrators did, the latest first. */
export function useAuditLog(filter: string) {
  const { user } = useAuth();
  const isSuperAdmin = user?.role === 'super_admin';
  const [read] = useState(createReader);
  const [told, setTold] = useState<{ filter: string; source: Source } | null>(null);
  const list = usePaginatedList({
    key: ['admin', 'log', filter],
    fetcher: async (page) => {
      const answer = await read(filter, page, isSuperAdmin);
      if (page === 1) setTold({ filter, source: answer.source });
      return answer;
    },
    pageSize: PAGE,
  });
  return { list, source: told?.filter === filter ? told.source : null, isSuperAdmin };
}

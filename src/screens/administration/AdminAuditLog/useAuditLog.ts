import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { configuration, type AuditLogEntry } from '../../../api/configuration';
import { secrets } from '../../../api/secrets';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useAuth } from '../../../session/AuthProvider';

const PAGE = 30;
const MOST_SECRETS = 100;

/** Where the rows come from: the log, or what stands in for it when the log cannot be read. */
type Source = 'audit' | 'secrets' | 'empty';

const pageOf = (rows: AuditLogEntry[], page: number): ApiResponse<AuditLogEntry[]> => ({
  success: true,
  data: rows.slice((page - 1) * PAGE, page * PAGE),
  pagination: { hasMore: page * PAGE < rows.length },
});

/** Reads the log. Where that fails for a first page, the actions on credentials take its place. */
function createReader(onSource: (source: Source) => void) {
  let latest = {};
  let inPlace: AuditLogEntry[] | null = null;

  return async (filter: string, page: number, isSuperAdmin: boolean) => {
    // A later page that fails is told to the list: the next scroll asks for it again.
    if (page > 1) {
      return inPlace ? pageOf(inPlace, page) : configuration.log({ page, limit: PAGE, filter });
    }

    const mine = {};
    latest = mine;
    const answer = await configuration.log({ page, limit: PAGE, filter }).catch(() => null);
    const hasLog = !!answer?.success;
    const own = !hasLog && isSuperAdmin ? await secrets.log(MOST_SECRETS).catch(() => null) : null;
    const rows = (own?.success && own.data) || null;
    // What a newer load has overtaken is not shown.
    if (mine === latest) {
      inPlace = rows;
      onSource(hasLog ? 'audit' : rows ? 'secrets' : 'empty');
    }
    return hasLog ? answer : pageOf(rows ?? [], 1);
  };
}

/** What administrators did, the latest first. */
export function useAuditLog(filter: string) {
  const { user } = useAuth();
  const isSuperAdmin = user?.role === 'super_admin';
  const [source, setSource] = useState<Source | null>(null);
  const [read] = useState(() => createReader(setSource));
  const list = usePaginatedList({
    key: ['admin', 'log', filter],
    fetcher: (page) => read(filter, page, isSuperAdmin),
    pageSize: PAGE,
  });
  return { list, source, isSuperAdmin };
}

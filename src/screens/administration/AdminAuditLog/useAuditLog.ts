import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { UnreadableError } from '../../../api/client/errors';
import { configuration, type AuditLogEntry } from '../../../api/configuration';
import { secrets } from '../../../api/secrets';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useAuth } from '../../../session/AuthProvider';

const PAGE = 30;
const MOST_SECRETS = 100;

/** When the log cannot be read, super-administrators see the log of the secrets in its place. */
type Source = 'audit' | 'secrets' | 'empty';

const pageOf = (rows: AuditLogEntry[], page: number): ApiResponse<AuditLogEntry[]> => ({
  success: true,
  data: rows.slice((page - 1) * PAGE, page * PAGE),
  pagination: { hasMore: page * PAGE < rows.length },
});

/** A service without this log refuses, or answers with a page of its own. */
const unlessRefused = (error: unknown) => {
  if (error instanceof UnreadableError && error.isRefusal) return null;
  throw error;
};

function createReader(onSource: (source: Source) => void) {
  let latest = {};
  let secretsLog: AuditLogEntry[] | null = null;

  return async (filter: string, page: number, isSuperAdmin: boolean) => {
    // Later pages come from the log that gave the first.
    if (page > 1) {
      return secretsLog
        ? pageOf(secretsLog, page)
        : configuration.log({ page, limit: PAGE, filter });
    }

    const mine = {};
    latest = mine;
    const answer = await configuration
      .log({ page, limit: PAGE, filter })
      .catch(isSuperAdmin ? () => null : unlessRefused);
    const hasLog = !!answer?.success;
    const own =
      !hasLog && isSuperAdmin ? await secrets.log(MOST_SECRETS).catch(unlessRefused) : null;
    const rows = (own?.success && own.data) || null;
    if (mine === latest) {
      secretsLog = rows;
      onSource(hasLog ? 'audit' : rows ? 'secrets' : 'empty');
    }
    return hasLog ? answer : pageOf(rows ?? [], 1);
  };
}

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

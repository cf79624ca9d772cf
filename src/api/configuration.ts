import { api, type RequestOptions } from './client';
import { path, withQuery } from './path';

/** One of the association's rules, as the service knows it. */
export interface AdminSetting {
  key_name: string;
  label: string;
  description?: string | null;
  /** "csv" for a list of values; anything else is a number. */
  type?: string | null;
  value?: number | string | null;
  min_value?: number | null;
  max_value?: number | null;
  updated_at?: string | null;
  updated_by_name?: string | null;
}

export interface BorrowPauseStatus {
  paused: boolean;
  reason: string;
  /** Who paused. */
  updatedByName: string | null;
}

/** Something that an administrator did. */
export interface AuditLogEntry {
  id?: number;
  action?: string | null;
  created_at?: string | null;
  admin_id?: number | null;
  admin_name?: string | null;
  admin_email?: string | null;
  target_key?: string | null;
  ip_address?: string | null;
}

/** Changes that name the administrator in the log: each is made once. */
const ONCE: RequestOptions = { retries: 0, touches: ['rules'] };

export const configuration = {
  settings: () => api.get<AdminSetting[]>('/api/admin/settings'),
  /** As typed: the service judges it. */
  saveSetting: (key: string, value: string) =>
    api.patch(path`/api/admin/settings/${key}`, { value }, ONCE),
  resetSetting: (key: string) =>
    api.post(path`/api/admin/settings/reset/${key}`, {}, ONCE),

  pauseStatus: () => api.get<BorrowPauseStatus>('/api/admin/borrows/pause-status'),
  pause: (reason: string) => api.post('/api/admin/borrows/pause', { reason }, ONCE),
  resume: () => api.post('/api/admin/borrows/resume', {}, ONCE),

  switchFlag: (key: string, isEnabled: boolean) =>
    api.patch(path`/api/admin/feature-flags/${key}`, { isEnabled }, ONCE),

  log: (query: { page: number; limit: number; filter: string }) =>
    api.get<AuditLogEntry[]>(withQuery('/api/admin/logs', query)),
};

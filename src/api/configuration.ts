import { api } from './client/api';
import { changing } from './client/changing';
import { path, withQuery } from './client/path';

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
  updatedByName: string | null;
}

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

const change = changing('rules');

export const configuration = {
  settings: () => api.list<AdminSetting>('/api/admin/settings'),
  saveSetting: (key: string, value: string) =>
    change.patch(path`/api/admin/settings/${key}`, { value }),
  resetSetting: (key: string) => change.set(path`/api/admin/settings/reset/${key}`, {}),

  pauseStatus: () => api.get<BorrowPauseStatus>('/api/admin/borrows/pause-status'),
  pause: (reason: string) => change.set('/api/admin/borrows/pause', { reason }),
  resume: () => change.set('/api/admin/borrows/resume', {}),

  switchFlag: (key: string, isEnabled: boolean) =>
    change.patch(path`/api/admin/feature-flags/${key}`, { isEnabled }),

  log: (query: { page: number; limit: number; filter: string }) =>
    api.list<AuditLogEntry>(withQuery('/api/admin/logs', query)),
};

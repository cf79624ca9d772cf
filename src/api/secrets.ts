import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import type { AuditLogEntry } from './configuration';

/** A key to an outside service, without its value. */
export interface AdminSecret {
  key_name: string;
  label: string;
  description?: string | null;
  category: string;
  is_required?: Flag;
  is_secret?: Flag;
  has_value?: Flag;
  updated_at?: string | null;
}

export interface SecretsMeta {
  /** The service has the key that encrypts all others. */
  master_key_configured?: Flag;
  required_missing?: number;
}

export interface SecretTest {
  success: boolean;
  message?: string;
  details?: unknown;
}

const SECRETS = '/api/admin/secrets';
const change = changing('secrets');

export const secrets = {
  list: () => api.list<AdminSecret, { meta: SecretsMeta }>(SECRETS),
  /** Never keep the value on the phone. */
  reveal: (key: string) =>
    api.get<{ value: string }>(path`/api/admin/secrets/${key}/reveal`, { retries: 0 }),
  save: (key: string, value: string) => change.patch(path`/api/admin/secrets/${key}`, { value }),
  clear: (key: string) => change.delete(path`/api/admin/secrets/${key}`),
  test: (key: string) =>
    api.post<SecretTest>(path`/api/admin/secrets/${key}/test`, undefined, {
      asWritten: ['details'],
      retries: 0,
    }),
  log: (limit: number) => api.list<AuditLogEntry>(withQuery(`${SECRETS}/audit`, { limit })),
};

import { api } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';

export interface AuthSession {
  id: number;
  user_agent?: string | null;
  device_label?: string | null;
  created_at: string;
  expires_at: string;
  ip?: string | null;
  is_current: boolean;
}

const SESSIONS = '/api/auth/sessions';

const change = changing('devices');

export const devices = {
  list: () => api.list<AuthSession>(SESSIONS, { namesSession: true }),
  signOut: (id: number) => change.delete(path`/api/auth/sessions/${id}`),
  signOutOthers: () => change.delete(SESSIONS, undefined, { namesSession: true }),
};

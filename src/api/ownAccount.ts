import { api } from './client/api';
import { changing } from './client/changing';
import { isSessionExpired } from './client/errors';
import { saveOwnRecord } from './ownRecord';

/** What the member feels like reading, with a few words of their own. */
export interface Mood {
  mood: string | null;
  quote: string | null;
}

/** A closed account has no session any more. */
const isClosed = () =>
  api.get('/api/auth/sessions', { retries: 0 }).then(() => false, isSessionExpired);

export const ownAccount = {
  /** Weekly hours or "Sur rendez-vous"; null for none. */
  saveRelayHours: (hours: string | null) =>
    saveOwnRecord({ relay_hours: hours }, (own, proof) =>
      own.put('/api/users/me/relay-hours', { hours }, { proof }),
    ),
  mood: () => api.get<Mood>('/api/users/me/mood'),
  saveMood: (mood: Mood) => api.patch<Mood>('/api/users/me/mood', mood),
  /** An administrator can open the account again. */
  disable: (password: string, reason?: string) =>
    changing().post('/api/users/me/disable', { password, reason }, { proof: isClosed }),
  remove: (password: string) =>
    changing().delete('/api/users/me', { password }, { proof: isClosed }),
};

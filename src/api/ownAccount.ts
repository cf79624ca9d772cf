import { auth, type PendingStatus } from './auth';
import { api } from './client/api';
import { changing } from './client/changing';
import { forgetRequests } from './client/offlineStore';
import { saysNow } from './client/proofs';
import { saveOwnRecord } from './ownRecord';

/** What the member feels like reading, with a few words of their own. */
export interface Mood {
  mood: string | null;
  quote: string | null;
}

/** The end of the session is no sign: another phone may have signed this one out. */
const isNow = (user: number, ...wanted: PendingStatus[]) => ({
  proof: saysNow(
    () => auth.checkPending(user),
    ({ status }) => wanted.includes(status),
  ),
});

export const ownAccount = {
  /** Weekly hours or "Sur rendez-vous"; null for none. */
  saveRelayHours: (hours: string | null) =>
    saveOwnRecord({ relay_hours: hours }, (own) => own.put('/api/users/me/relay-hours', { hours })),
  mood: () => api.get<Mood>('/api/users/me/mood', { asWritten: ['data'] }),
  saveMood: (mood: Mood) => api.patch<Mood>('/api/users/me/mood', mood),
  /** An administrator can open the account again. */
  disable: (user: number, password: string, reason?: string) =>
    changing().set(
      '/api/users/me/disable',
      { password, reason },
      isNow(user, 'disabled', 'unknown'),
    ),
  remove: async (user: number, password: string) => {
    const answer = await changing().delete('/api/users/me', { password }, isNow(user, 'unknown'));
    if (answer.success) await forgetRequests();
    return answer;
  },
};

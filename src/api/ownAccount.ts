import { api } from './client/api';
import { changing } from './client/changing';
import { forgetRequests } from './client/offlineStore';
import { saveOwnRecord } from './ownRecord';

/** What the member feels like reading, with a few words of their own. */
export interface Mood {
  mood: string | null;
  quote: string | null;
}

export const ownAccount = {
  /** Weekly hours or "Sur rendez-vous"; null for none. */
  saveRelayHours: (hours: string | null) =>
    saveOwnRecord({ relay_hours: hours }, (own) => own.put('/api/users/me/relay-hours', { hours })),
  mood: () => api.get<Mood>('/api/users/me/mood', { asWritten: ['data'] }),
  saveMood: (mood: Mood) => api.patch<Mood>('/api/users/me/mood', mood),
  /** An administrator can open the account again. */
  disable: (password: string, reason?: string) =>
    changing().set('/api/users/me/disable', { password, reason }, { endsSession: true }),
  remove: async (password: string) => {
    const answer = await changing().delete('/api/users/me', { password }, { endsSession: true });
    if (answer.success) await forgetRequests();
    return answer;
  },
};

import { api, type ApiResponse } from './client';
import { isSessionExpired } from './errors';
import { makeOnce } from './makeOnce';
import { saveOwnRecord } from './ownRecord';

/** What the member feels like reading, with a few words of their own. */
export interface Mood {
  mood: string | null;
  quote: string | null;
}

/**
 * Its sessions end with an account: where the answer was lost, they tell whether it was closed. The
 * session's end also brings the app back to its sign-in page.
 */
const closeOnce = (close: () => Promise<ApiResponse>) =>
  makeOnce(close, () =>
    api.get('/api/auth/sessions', { retries: 0 }).then(
      () => false as const,
      (error: unknown) => isSessionExpired(error) && { success: true },
    ),
  );

/** What members decide about their own account. Their profile's fields: `members.updateMe`. */
export const ownAccount = {
  /** Weekly hours or "Sur rendez-vous", as relay members give them; null for none. */
  saveRelayHours: (hours: string | null) =>
    saveOwnRecord({ relay_hours: hours }, () =>
      api.put('/api/users/me/relay-hours', { hours }),
    ),
  mood: () => api.get<Mood>('/api/users/me/mood'),
  saveMood: (mood: Mood) => api.patch<Mood>('/api/users/me/mood', mood),
  /** An administrator can open it again. */
  disable: (password: string, reason?: string) =>
    closeOnce(() => api.post('/api/users/me/disable', { password, reason }, { retries: 0 })),
  remove: (password: string) =>
    closeOnce(() =>
      api.delete('/api/users/me', { body: JSON.stringify({ password }), retries: 0 }),
    ),
};

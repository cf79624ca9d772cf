import { forgetMember } from '../api/client/lastMember';
import { clearTokens, currentSession } from '../api/client/session';
import { stopPushes } from '../platform/device/pushToken';

/**
 * For every end of a session: a sign-out, a refusal, or one that is noticed at the next start. Leaves nothing of
 * the member on the phone but requests that wait to be sent. Does nothing when another session has begun.
 */
export async function endSession(session: number): Promise<void> {
  if (session !== currentSession()) return;
  stopPushes();
  await Promise.all([clearTokens(session), forgetMember()]);
}

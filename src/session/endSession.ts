import { clearCache } from '../api/client/cache';
import { clearTokens } from '../api/client/session';
import { forgetPdfs } from '../platform/device/openPdf';
import { stopPushes } from '../platform/device/pushToken';
import { currentSession } from '../platform/device/signedIn';

/**
 * Does nothing when another session has begun. The member's drafts and reading notes stay on the phone until somebody
 * else signs in, and requests that wait to be sent until the member is back.
 */
export async function endSession(session: number): Promise<void> {
  if (session !== currentSession()) return;
  stopPushes();
  forgetPdfs();
  await Promise.all([clearTokens(session), clearCache()]);
}

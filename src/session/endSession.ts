import { clearCache } from '../api/client/cache';
import { clearTokens } from '../api/client/session';
import { forgetPdfs } from '../platform/device/openPdf';
import { stopPushes } from '../platform/device/pushToken';
import { currentSession } from '../platform/device/signedIn';

/**
 * For every end of a session. The member's drafts, reading notes and requests that wait to be sent stay on the phone
 * until somebody else signs in. Does nothing when another session has begun.
 */
export async function endSession(session: number): Promise<void> {
  if (session !== currentSession()) return;
  stopPushes();
  forgetPdfs();
  await Promise.all([clearTokens(session), clearCache()]);
}

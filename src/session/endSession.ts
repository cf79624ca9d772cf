import { clearCache } from '../api/client/cache';
import { forgetMember } from '../api/client/lastMember';
import { clearTokens } from '../api/client/session';
import { forgetPdfs } from '../platform/device/openPdf';
import { stopPushes } from '../platform/device/pushToken';
import { currentSession } from '../platform/device/signedIn';

/**
 * For every end of a session. A sign-out that the member chose leaves nothing of them on the phone but requests that
 * wait to be sent. When the session ended by itself, their drafts and reading notes stay too, until somebody else
 * signs in. Does nothing when another session has begun.
 */
export async function endSession(session: number, { isChosen = false } = {}): Promise<void> {
  if (session !== currentSession()) return;
  stopPushes();
  forgetPdfs();
  await Promise.all([clearTokens(session), isChosen ? forgetMember() : clearCache()]);
}

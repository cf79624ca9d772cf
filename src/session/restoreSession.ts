import { Platform } from 'react-native';

import { auth, type User } from '../api/auth';
import { ConfigError, failureOf } from '../api/client/errors';
import { lastMember, rememberMember } from '../api/client/lastMember';
import { clearTokens, currentSession, getToken } from '../api/client/session';
import { stopPushes } from '../platform/device/pushToken';
import { checkRegistration, type PendingRegistration } from './pendingRegistration';

interface Restored {
  user?: User;
  configError?: string;
  /** No answer, or the service is out of order: the tokens stay, and we try again. */
  unreachable?: boolean;
}

async function restoreUser(): Promise<Restored> {
  const session = currentSession();
  // iOS keeps the tokens when the app is deleted, but nothing else.
  const isOfDeletedApp = Platform.OS === 'ios' && !(await lastMember());
  if (isOfDeletedApp) await clearTokens(session);
  if (!(await getToken())) {
    await stopPushes();
    return {};
  }
  try {
    const { success, data } = await auth.me();
    if (session !== currentSession()) return {};
    if (success && data) {
      await rememberMember(data.uuid);
      return { user: data };
    }
    await clearTokens(session);
  } catch (error) {
    if (error instanceof ConfigError) return { configError: error.message };
    const failure = failureOf(error);
    if (failure === 'signedOut') await clearTokens(session);
    return { unreachable: failure === 'cut' || failure === 'busy' };
  }
  return {};
}

export async function restoreSession(): Promise<
  Restored & { pendingRegistration: PendingRegistration | null }
> {
  const restored = await restoreUser().catch((): Restored => ({}));
  const isActive = restored.user?.status === 'active';
  return { ...restored, pendingRegistration: await checkRegistration(isActive) };
}

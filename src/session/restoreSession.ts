import AsyncStorage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';

import { auth, type User } from '../api/auth';
import { ConfigError, failureOf, isForbidden } from '../api/client/errors';
import { rememberMember } from '../api/client/lastMember';
import { getToken } from '../api/client/session';
import { currentSession } from '../platform/device/signedIn';
import { endSession } from './endSession';
import { checkRegistration, type PendingRegistration } from './pendingRegistration';

interface Restored {
  user?: User;
  configError?: string;
  /** The service or the phone's key store gives no answer: the tokens stay, and we try again. */
  unreachable?: boolean;
}

async function restoreUser(): Promise<Restored> {
  const session = currentSession();
  try {
    // iOS keeps the tokens when the app is deleted, but nothing else.
    const isOfDeletedApp = Platform.OS === 'ios' && (await AsyncStorage.getAllKeys()).length === 0;
    if (!isOfDeletedApp && (await getToken()) !== null) {
      const answer = await auth.me();
      const { success, data } = answer;
      if (success && data) {
        await rememberMember(data.uuid, true);
        return { user: data };
      }
      if (isForbidden(answer)) return {};
    }
  } catch (error) {
    if (error instanceof ConfigError) return { configError: error.message };
    const failure = failureOf(error);
    if (failure !== 'signedOut') return { unreachable: true };
  }
  await endSession(session);
  return {};
}

export async function restoreSession(): Promise<
  Restored & { pendingRegistration: PendingRegistration | null }
> {
  const restored = await restoreUser().catch((): Restored => ({}));
  const isActive = restored.user?.status === 'active';
  return { ...restored, pendingRegistration: await checkRegistration(isActive) };
}

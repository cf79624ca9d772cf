import type { SignIn } from '../api/auth';
import { rememberMember } from '../api/client/lastMember';
import { storeTokens } from '../api/client/session';

/** Leaves on the phone what a sign-in leaves there: the next start of the app finds the member. */
export async function storeSession({
  accessToken = 'access',
  refreshToken = 'refresh',
  user,
}: Partial<SignIn> = {}) {
  await storeTokens(accessToken, refreshToken);
  await rememberMember(user?.uuid ?? 'me');
}

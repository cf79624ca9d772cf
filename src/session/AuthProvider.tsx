import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import {
  auth,
  type Registration,
  type RegistrationResult,
  type Role,
  type SignIn,
  type User,
} from '../api/auth';
import { within } from '../api/client/attempt';
import { apiErrorMessage, SESSION_EXPIRED } from '../api/client/errors';
import { lastMember, rememberMember } from '../api/client/lastMember';
import {
  clearTokens,
  getRefreshToken,
  getToken,
  startNewSession,
  storeTokens,
  type BlockingStatus,
} from '../api/client/session';
import { useForeground } from '../hooks/useForeground';
import { useOnlineStatus } from '../hooks/useOnlineStatus';
import { growingPauses, useRetries } from '../hooks/useRetries';
import { watchOtherTabs } from '../platform/device/otherTabs';
import { forgetPushTap } from '../platform/device/pushes';
import { registerPushToken, stopPushes } from '../platform/device/pushToken';
import { currentSession, untilSignedOut, whileSignedIn } from '../platform/device/signedIn';
import { useAfterSystemWindow } from '../platform/device/systemWindow';
import { endSession } from './endSession';
import {
  checkRegistration,
  forgetRegistration,
  keepRegistration,
  type PendingRegistration,
} from './pendingRegistration';
import { restoreSession } from './restoreSession';
import { noteRecent, useOwnRecord } from './useOwnRecord';

declare global {
  /** For code outside components. */
  var __teziUserRole: Role | undefined;
}

const LONGEST_FAREWELL_MS = 8000;
/** After this the sign-in page shows. A later answer still signs the member in. */
const LONGEST_START_MS = 10000;
const pauseAfter = growingPauses(3000, 60_000);

interface Session {
  user: User | null;
  loading: boolean;
  isOffline: boolean;
  /** For the sign-in page: why nobody is signed in. */
  notice: string | null;
  clearNotice: () => void;
  pendingRegistration: PendingRegistration | null;
  forcedStatus: BlockingStatus | null;
  /** True while the service is told of the sign-out, which can take seconds. */
  isLeaving: boolean;
  login: (phone: string, password: string) => Promise<SignIn>;
  logout: () => Promise<void>;
  /** Signs out unless `close` gives null. */
  closeAccount: (close: () => Promise<unknown>) => Promise<void>;
  register: (registration: Registration) => Promise<RegistrationResult>;
  /** From here on the registration awaits an administrator. */
  noteNumberConfirmed: (userId: number) => Promise<void>;
  /** Gives false when the service did not send the record. */
  refreshUser: () => Promise<boolean>;
  sessionExpired: (status?: BlockingStatus) => void;
}

const AuthContext = createContext<Session | null>(null);

export const useAuth = () => useContext(AuthContext) as Session;

const ignore = () => undefined;

async function announcePhone(): Promise<void> {
  const token = await registerPushToken();
  if (token) await auth.addPushToken(token);
}

/** Needs the tokens, so this comes before they are deleted. */
async function tellService(): Promise<void> {
  const pushToken = await whileSignedIn(registerPushToken());
  if (pushToken) await auth.removePushToken(pushToken).catch(ignore);
  const refreshToken = await getRefreshToken();
  if (refreshToken) await auth.logout(refreshToken);
}

interface Props {
  /** Called before the signed-in member's pages are drawn. */
  onSignedIn?: (user: User) => void;
  children: ReactNode;
}

export function AuthProvider({ onSignedIn, children }: Props) {
  const { user, setUser, readRecord } = useOwnRecord();
  const [loading, setLoading] = useState(true);
  const [notice, setNotice] = useState<string | null>(null);
  const [pendingRegistration, setPending] = useState<PendingRegistration | null>(null);
  const [forcedStatus, setForcedStatus] = useState<BlockingStatus | null>(null);
  const [isLeaving, setLeaving] = useState(false);
  /** The session that the member is ending, or -1. A refusal in it must not pass for an expired session. */
  const beingLeft = useRef(-1);
  /** After a try, successful or not, a former member's session is not restored any more. */
  const hasTriedToSignIn = useRef(false);
  /** The request that checks the stored session. There is only one at a time: two answers could contradict each other. */
  const sessionCheck = useRef<Promise<void>>(null);
  const [unreachable, setUnreachable] = useState(false);
  const isOnline = useOnlineStatus();

  const refreshUser = async () => (await readRecord()) !== null;

  // A layout effect, since these run first: the effect that follows a tapped notification needs the role.
  useLayoutEffect(() => {
    globalThis.__teziUserRole = user?.role;
  }, [user?.role]);

  const login = async (phone: string, password: string) => {
    hasTriedToSignIn.current = true;
    setUnreachable(false);
    const { success, data, message } = await auth.login(phone, password);
    if (!success || !data) throw new Error(message || 'Connexion échouée');
    const session = startNewSession();
    // The former session was never ended: its notifications are still on the phone.
    if (await getToken()) stopPushes();
    await rememberMember(data.user.uuid);
    await storeTokens(data.accessToken, data.refreshToken, session);
    onSignedIn?.(data.user);
    noteRecent();
    forgetPushTap();
    setNotice(null);
    setUser(data.user);
    refreshUser().catch(ignore);
    await forgetRegistration();
    setPending(null);
    announcePhone().catch(ignore);
    return data;
  };

  const leave = async (isChosen: boolean) => {
    const session = startNewSession();
    setUser(null);
    if (!isChosen) setNotice(apiErrorMessage(new Error(SESSION_EXPIRED)));
    await endSession(session);
  };

  const logout = async () => {
    const left = currentSession();
    beingLeft.current = left;
    setLeaving(true);
    // A slow service must not keep the member signed in.
    await within(LONGEST_FAREWELL_MS, () => untilSignedOut(tellService()));
    setLeaving(false);
    // Another tab may have signed out, and somebody else in.
    if (left === currentSession()) await leave(true);
  };
  const closeAccount = async (close: () => Promise<unknown>) => {
    beingLeft.current = currentSession();
    if (await close()) {
      await logout();
      return;
    }
    beingLeft.current = -1;
    if ((await getToken()) === null) await leave(false);
  };

  const register = async (registration: Registration) => {
    const { success, data, message } = await auth.register(registration);
    if (!success || !data) throw new Error(message || 'Inscription échouée');
    const { userId, otpSkipped } = data;
    const { phone } = registration;
    const pending = await keepRegistration({ userId, phone, needsCode: !otpSkipped });
    if (pending) setPending(pending);
    return data;
  };

  const noteNumberConfirmed = async (userId: number) =>
    setPending(await keepRegistration({ userId }));

  /** An administrator may have decided while the newcomer was in another app. */
  const followRegistration = async () => {
    const latest = await checkRegistration(false);
    setPending((known) => (known === pendingRegistration ? latest : known));
  };
  useForeground(() => void followRegistration(), !!pendingRegistration);

  /**
   * Shows at once that the account is blocked, then loads the record, which says why. When that fails, the
   * tokens are of no more use and are deleted.
   */
  const block = async (status: BlockingStatus) => {
    const session = currentSession();
    setUser((known) => known && { ...known, status });
    setForcedStatus(status);
    const record = await readRecord().catch(() => null);
    // While the member signs out, `logout` does the rest.
    if (record?.status === status || beingLeft.current === session) return;
    setUser((known) => known && { ...known, status });
    await clearTokens(startNewSession());
  };

  const sessionExpired = (status?: BlockingStatus) => {
    if (!user || beingLeft.current === currentSession()) return;
    // Keep the tokens when the app already shows this status: the waiting page needs them to learn of the
    // approval.
    if (status && user.status === status) return;
    const end = status ? block(status) : leave(false);
    end.catch(ignore);
  };

  const showRestored = (restored: Awaited<ReturnType<typeof restoreSession>>) => {
    if (restored.user) {
      onSignedIn?.(restored.user);
      noteRecent();
      setUser(restored.user);
      announcePhone().catch(ignore);
    }
    setNotice(restored.configError ?? null);
    setUnreachable(restored.unreachable ?? false);
    setPending(restored.pendingRegistration);
  };
  const restore = () => {
    sessionCheck.current =
      sessionCheck.current ??
      whileSignedIn(restoreSession()).then((restored) => {
        sessionCheck.current = null;
        if (!hasTriedToSignIn.current) showRestored(restored);
        setLoading(false);
      });
    return sessionCheck.current;
  };
  const start = useEffectEvent(restore);

  const onSessionExpired = useEffectEvent(sessionExpired);
  useEffect(() => {
    globalThis.__teziSessionExpired = (status) => onSessionExpired(status);
    void start();
    const timer = setTimeout(() => {
      if (sessionCheck.current && !hasTriedToSignIn.current) setUnreachable(true);
      setLoading(false);
    }, LONGEST_START_MS);
    return () => {
      clearTimeout(timer);
      globalThis.__teziSessionExpired = undefined;
    };
  }, []);

  useRetries(unreachable && isOnline, restore, pauseAfter);

  /** Another tab of the browser has signed out, or signed somebody else in. */
  const followOtherTab = useEffectEvent(async () => {
    if (!user) return;
    const isKept = (await getToken()) !== null && (await lastMember()) === user.uuid;
    if (isKept) return;
    startNewSession();
    setUser(null);
  });
  useEffect(() => watchOtherTabs(() => void followOtherTab()), []);

  const shownUser = useAfterSystemWindow(user);
  const session: Session = {
    user: shownUser,
    loading,
    isOffline: !isOnline || unreachable,
    notice,
    clearNotice: () => setNotice(null),
    pendingRegistration,
    forcedStatus,
    isLeaving,
    login,
    logout,
    closeAccount,
    register,
    noteNumberConfirmed,
    refreshUser,
    sessionExpired,
  };
  return <AuthContext value={session}>{children}</AuthContext>;
}

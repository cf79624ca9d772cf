import type { Subject } from '../store';
import { devices } from './devices';
import { passwordChange } from './passwordChange';
import { passwordReset } from './passwordReset';
import { DEMO_PASSWORD, hashPassword } from './passwords';
import { registration } from './registration';
import { seedSessions } from './sessions';
import { signIn } from './signIn';

interface AccessToken {
  endsAt: number;
  /** The refresh token that was sent with it. */
  refreshToken: string;
}

/** One sign-in on one device. */
export interface Session {
  id: number;
  accountId: number;
  userAgent: string | null;
  ip: string | null;
  created_at: string;
  expires_at: string;
  refreshToken: string;
  /** The refresh token before a renewal, as long as the phone may not have got the new one. */
  formerToken: string | null;
  /** Every access token handed out in this session. */
  accessTokens: Map<string, AccessToken>;
  /** Where push messages reach the device. */
  pushToken?: string;
}

/** A code that was sent by SMS. */
export interface Code {
  accountId: number;
  purpose: 'phone' | 'password' | 'change';
  code: string;
  resetToken: string;
  expiresAt: number;
  wrongTries: number;
}

interface AuthTables {
  /** Hashes by account id, kept apart so that no answer can carry one. */
  passwords: Map<number, string>;
  sessions: Session[];
  /** Times of the failed sign-ins of a phone number. */
  failedSignIns: Map<string, number[]>;
  codes: Code[];
  /** When an account last asked for its own record. */
  visits: Map<number, number>;
}

// Hashed once for all accounts: tests take a fresh store each.
const demoHash = hashPassword(DEMO_PASSWORD);

export const auth: Subject<AuthTables> = {
  seed: ({ accounts }) => ({
    passwords: new Map(accounts.map(({ id }) => [id, demoHash])),
    sessions: seedSessions(),
    failedSignIns: new Map(),
    codes: [],
    visits: new Map(),
  }),
  routes: [
    ['/api/auth', signIn],
    ['/api/auth', registration],
    ['/api/auth', passwordReset],
    ['/api/auth/change-password', passwordChange],
    ['/api/auth/sessions', devices],
  ],
};

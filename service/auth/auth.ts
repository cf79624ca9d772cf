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

export interface Session {
  id: number;
  accountId: number;
  userAgent: string | null;
  ip: string | null;
  created_at: string;
  expires_at: string;
  refreshToken: string;
  /** The refresh token before the last renewal. It is valid until the phone uses the new one. */
  formerToken: string | null;
  accessTokens: Map<string, AccessToken>;
  pushToken?: string;
}

export interface SmsCode {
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
  /** The times of failed sign-ins, by phone number. */
  failedSignIns: Map<string, number[]>;
  codes: SmsCode[];
  /** When the app last asked for a member's own record, by account id. */
  visits: Map<number, number>;
}

// One hash serves all accounts: hashing is slow, and each test fills a new store.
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

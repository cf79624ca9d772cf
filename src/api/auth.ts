import { api, type RequestOptions } from './client/api';
import { within } from './client/attempt';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path } from './client/path';
import { saysNow } from './client/proofs';

export type Role = 'user' | 'contributor' | 'admin' | 'super_admin';
export type AccountStatus =
  'active' | 'pending_admin' | 'pending_phone' | 'suspended' | 'disabled' | 'rejected';

export const isAdmin = (member?: { role?: string } | null): boolean =>
  member?.role === 'admin' || member?.role === 'super_admin';

/** The signed-in member's own record. */
export interface User {
  id: number;
  uuid: string;
  role: Role;
  status: AccountStatus;
  is_relay_member: Flag;
  is_contributor: Flag;
  relay_depot_id?: number | null;
  relay_depot_name?: string | null;
  relay_hours?: string | null;
  name: string;
  pseudo?: string | null;
  email?: string | null;
  email_verified_at?: string | null;
  phone: string;
  avatar_url?: string | null;
  cover_url?: string | null;
  bio?: string | null;
  facebook_profile?: string | null;
  city?: string | null;
  address?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  /** A list, or the JSON text of one. */
  preferred_genres?: string[] | string | null;
  top_genres?: { genre: string }[] | null;
  books_count?: number;
  friends_count?: number;
  review_count?: number;
  total_borrows?: number;
  corvane_messages?: number;
  badges_count?: number;
  total_xp?: number;
  rating?: number | null;
  active_borrows?: number;
  borrow_limit?: number;
  borrow_duration_default?: number;
  borrow_duration_min?: number;
  borrow_duration_max?: number;
  created_at?: string;
  joined_at?: string;
  last_seen?: string | null;
  last_active_at?: string | null;
  suspended_until?: string | null;
  suspension_reason?: string | null;
  disabled_reason?: string | null;
  residence_doc_url?: string | null;
  privacy_profile_visibility?: 'public' | 'friends' | 'private';
  privacy_show_email?: Flag;
  privacy_show_phone?: Flag;
  lang?: string | null;
  preferred_language?: string | null;
}

export interface SignIn {
  accessToken: string;
  refreshToken: string;
  user: User;
}

export interface Registration {
  name: string;
  email: string;
  password: string;
  phone: string;
  city: string;
  avatar_url?: string | null;
  residence_doc_url?: string | null;
  ageRange?: string | null;
}

export interface RegistrationResult {
  userId: number;
  smsSent?: boolean;
  otpSkipped?: boolean;
}

export type ResetIdentifier = { email: string } | { phone: string };

export type PendingStatus = AccountStatus | 'unknown';

/** For signing out, which must not wait on a bad network. */
const once: RequestOptions = { retries: 0 };
const LONGEST_CHECK_MS = 10_000;

export const auth = {
  login: (phone: string, password: string) =>
    api.post<SignIn>('/api/auth/login', { phone, password }),
  register: (registration: Registration) =>
    api.post<RegistrationResult>('/api/auth/register', registration),
  verifyPhone: (userId: number, code: string) =>
    changing().set('/api/auth/verify-phone', { userId, code }),
  /** A code counts once: when the answer to it was lost, only the registration tells that it was right. */
  isPhoneVerified: async (userId: number) => {
    const answer = await within(LONGEST_CHECK_MS, () => auth.checkPending(userId));
    const { status = 'unknown' } = answer?.data ?? {};
    return !['pending_phone', 'unknown'].includes(status);
  },
  resendVerification: (userId: number) =>
    api.post<{ smsSent?: boolean }>('/api/auth/resend-verification', { userId }),
  forgotPassword: (identifier: ResetIdentifier) =>
    api.post<{ resetToken?: string }>('/api/auth/forgot-password', identifier),
  verifyResetCode: (identifier: ResetIdentifier, code: string) =>
    api.post<{ resetToken?: string }>('/api/auth/verify-reset-code', { ...identifier, code }),
  /** Signs the member out on all devices. */
  resetPassword: (reset: { resetToken: string; code: string; newPassword: string }) =>
    changing('devices').set('/api/auth/reset-password', reset),
  requestPasswordCode: (currentPassword: string, newPassword: string) =>
    api.post('/api/auth/change-password/request-otp', { currentPassword, newPassword }),
  /** Signs the member out on all other devices. */
  changePassword: (newPassword: string, code: string) =>
    changing('devices').set(
      '/api/auth/change-password/confirm',
      { newPassword, code },
      { namesSession: true },
    ),
  me: () => api.get<User>('/api/auth/me'),
  logout: (refreshToken: string) => api.post('/api/auth/logout', { refreshToken }, once),
  checkPending: (userId: number) =>
    api.get<{ status: PendingStatus }>(path`/api/auth/check-pending/${userId}`),
  /** Any answer but a refusal counts as sent. */
  remindAdmin: async (userId: number) => {
    const answer = await api.post('/api/auth/relance-admin', { userId });
    return { ...answer, success: answer.success !== false };
  },
  resubmit: () =>
    changing('member').set('/api/auth/resubmit', undefined, {
      proof: saysNow(auth.me, ({ status }) => status !== 'rejected'),
    }),
  addPushToken: (token: string) => api.post('/api/users/me/push-token', { token }),
  removePushToken: (token: string) =>
    api.delete('/api/users/me/push-token', { body: JSON.stringify({ token }), ...once }),
};

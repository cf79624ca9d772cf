import type { User } from '../../api/auth';

export type RequiredRole = 'super_admin' | 'admin' | 'relay';

export function isAdmitted(user: User, required: RequiredRole): boolean {
  if (user.role === 'super_admin') return true;
  if (required === 'super_admin') return false;
  return user.role === 'admin' || (required === 'relay' && !!user.is_relay_member);
}

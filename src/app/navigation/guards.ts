import { isSet, type User } from '../../api/auth';
import type { MainRoute } from './params';

export type RequiredRole = 'super_admin' | 'admin' | 'relay';

/** The routes kept for some members; every other route is open to all. */
export const guardedRoutes: Partial<Record<MainRoute, RequiredRole>> = {
  AdminSuiviBorrows: 'super_admin',
  AdminRoles: 'super_admin',
  AdminSecrets: 'super_admin',
  AdminOrganization: 'super_admin',
  AdminGamification: 'super_admin',
  FeatureFlags: 'super_admin',
  TesterTimeline: 'super_admin',
  DevSettings: 'super_admin',
  Reminders: 'admin',
  AdminBorrows: 'admin',
  AdminSanctions: 'admin',
  AdminSettings: 'admin',
  AdminAuditLog: 'admin',
  AdminCatalogRequests: 'admin',
  AdminDashboard: 'admin',
  AdminPendingMembers: 'admin',
  AdminDepots: 'admin',
  MemberBatch: 'admin',
  PickupRequests: 'relay',
  AddBook: 'relay',
  InventorySession: 'relay',
  RelayPrepSheet: 'relay',
};

export function isAdmitted(user: User, required: RequiredRole): boolean {
  if (user.role === 'super_admin') return true;
  if (required === 'super_admin') return false;
  return user.role === 'admin' || (required === 'relay' && isSet(user.is_relay_member));
}

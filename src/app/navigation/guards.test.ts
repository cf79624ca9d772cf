import type { User } from '../../api/auth';
import { isAdmitted } from './guards';
import type { Row } from './page';
import { pageRoutes } from './routes';

const RELAY = 'AddBook InventorySession PickupRequests RelayPrepSheet';
const ADMIN =
  'AdminAuditLog AdminBorrows AdminCatalogRequests AdminDashboard AdminDepots AdminPendingMembers AdminSanctions AdminSettings MemberBatch Reminders';
const SUPER =
  'AdminGamification AdminOrganization AdminRoles AdminSecrets AdminSuiviBorrows DevSettings FeatureFlags TesterTimeline';

const rows: { [route: string]: Row<unknown> } = pageRoutes;
const member = { role: 'user', is_relay_member: 0, is_contributor: 0 } as User;

test.each<[who: string, rights: Partial<User>, pages: string[]]>([
  ['a contributor', { role: 'contributor', is_contributor: 1 }, []],
  ['a relay member', { is_relay_member: 1 }, [RELAY]],
  ['an administrator', { role: 'admin' }, [RELAY, ADMIN]],
  ['a super-administrator', { role: 'super_admin' }, [RELAY, ADMIN, SUPER]],
])('of the pages that are not for everybody, %s opens theirs', (_who, rights, pages) => {
  const isOpen = (route: string) => isAdmitted({ ...member, ...rights }, rows[route]!.guard!);
  const reserved = [RELAY, ADMIN, SUPER].join(' ').split(' ');
  expect(reserved.filter(isOpen).join(' ')).toBe(pages.join(' '));
});

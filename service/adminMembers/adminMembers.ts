/*
 * Gathers the routes for administering members, and seeds their sanctions from the accounts. Three
 * routers share the prefix /api/admin/members, so a path added to one must not collide with those
 * of the others.
 */
import type { Subject } from '../store';
import { admission } from './admission';
import { dashboard } from './dashboard';
import { contributors, roles } from './roles';
import { type Sanction, memberSanctions, sanctions } from './sanctions';
import { seedSanctions } from './seedSanctions';

export const adminMembers: Subject<{ sanctions: Sanction[] }> = {
  seed: ({ accounts }) => ({ sanctions: seedSanctions(accounts) }),
  routes: [
    ['/api/admin/dashboard', dashboard],
    ['/api/admin/sanctions', sanctions],
    ['/api/admin/members', admission],
    ['/api/admin/members', memberSanctions],
    ['/api/admin/members', roles],
    ['/api/contributors', contributors],
  ],
};

import { hasRole, type AdminMember, type GivenRole } from '../../../api/adminMembers';
import type { IconName } from '../../../theme/iconName';
import type { Tone } from '../../../theme/tones';

export const isSuperAdministrator = ({ role, user_role, is_super_admin }: AdminMember) =>
  (role || user_role) === 'super_admin' || !!is_super_admin;

export interface RoleMark {
  label: string;
  spoken: string;
  icon: IconName;
  tone: Tone;
}

const PLAIN: RoleMark = { label: 'Membre', spoken: 'Membre', icon: 'user', tone: 'neutral' };

/** The highest role first. Some administrators have no role, only a flag (`is_super_admin`). */
export function roleMarks(member: AdminMember, hasAdminFlag = false): RoleMark[] {
  const isSuper = (member.role ?? member.user_role) === 'super_admin';
  const admin = isSuper ? 'Super Admin' : 'Admin';
  return [
    (hasRole(member, 'admin') || hasAdminFlag) &&
      ({ label: admin, spoken: admin, icon: 'shield', tone: 'gold' } as const),
    hasRole(member, 'relay') &&
      ({ label: 'Relais', spoken: 'Membre relais', icon: 'map-pin', tone: 'info' } as const),
    hasRole(member, 'contributor') &&
      ({
        label: 'Contributeur',
        spoken: 'Contributeur',
        icon: 'mci:medal',
        tone: 'success',
      } as const),
  ].filter((mark) => mark !== false);
}

export const marksOrPlain = (member: AdminMember): [RoleMark, ...RoleMark[]] => {
  const [first = PLAIN, ...others] = roleMarks(member);
  return [first, ...others];
};

export function shownName(member: AdminMember): { name: string; realName?: string } {
  const { pseudo, name } = member;
  return hasRole(member, 'contributor') && pseudo ? { name: pseudo, realName: name } : { name };
}

/** `role` names one role alone, so all are written as flags too. */
export function withRole(member: AdminMember, given: GivenRole, isGiven: boolean): AdminMember {
  const has = (role: GivenRole) => (role === given ? isGiven : hasRole(member, role));
  return {
    ...member,
    role: has('admin') ? 'admin' : has('contributor') ? 'contributor' : 'user',
    is_admin: has('admin') ? 1 : 0,
    is_relay_member: has('relay') ? 1 : 0,
    is_contributor: has('contributor') ? 1 : 0,
  };
}

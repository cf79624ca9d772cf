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
  const admin = member.role === 'super_admin' ? 'Super Admin' : 'Admin';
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

export function withRole(member: AdminMember, role: GivenRole, isGiven: boolean): AdminMember {
  if (role === 'relay') return { ...member, is_relay_member: isGiven ? 1 : 0 };
  if (role === 'admin') {
    return { ...member, role: isGiven ? 'admin' : 'user', is_admin: isGiven ? 1 : 0 };
  }
  if (isGiven) return { ...member, role: 'contributor', is_contributor: 1 };
  return {
    ...member,
    role: member.role === 'contributor' ? 'user' : member.role,
    is_contributor: 0,
  };
}

/*
 * Turns a member's role and two flags into a list of badges in a fixed order: administrator,
 * relay, contributor. Without a member the list is empty.
 */
import type { User } from '../api/auth';
import type { IconName } from '../theme/iconName';
import type { Tone } from '../theme/tones';

interface RoleBadge {
  label: string;
  icon: IconName;
  variant: Tone;
}

type Member = Partial<Pick<User, 'role' | 'is_relay_member' | 'is_contributor'>>;

export function getRoleBadges(member?: Member | null): RoleBadge[] {
  const badges: RoleBadge[] = [];
  if (!member) return badges;
  // The role adds one badge at most; the flags below add theirs to it, as in "Super Admin,
  // Relais".
  if (member.role === 'super_admin') {
    badges.push({ label: 'Super Admin', icon: 'crown', variant: 'gold' });
  } else if (member.role === 'admin') {
    badges.push({ label: 'Admin', icon: 'shield', variant: 'gold' });
  }
  if (member.is_relay_member) {
    badges.push({ label: 'Relais', icon: 'package', variant: 'warning' });
  }
  if (member.is_contributor) {
    badges.push({ label: 'Contributeur', icon: 'edit-3', variant: 'violet' });
  }
  return badges;
}

import type { AdminMember } from '../../../api/adminMembers';
import type { AccountStatus } from '../../../api/auth';
import { buildSettings } from '../../../buildSettings';
import type { IconName } from '../../../theme/iconName';
import type { Tone } from '../../../theme/tones';
import { formatDate } from '../../../utils/dates';

export const joinedOn = ({ created_at }: AdminMember) =>
  formatDate(created_at, { weekday: undefined });

/** For members who registered by phone alone, the service makes up an address: null for those. */
export function realEmail({ email, phone }: AdminMember): string | null {
  const madeUp = `${(phone ?? '').replace(/\D/g, '')}@${buildSettings.placeholderEmailDomain}`;
  return email && email.toLowerCase() !== madeUp ? email : null;
}

interface DocumentState {
  verdict: string;
  label: string;
  tone: Tone;
  icon: IconName;
}

export function documentState({ residence_doc_verified: verified }: AdminMember): DocumentState {
  if (verified === 1) {
    return { verdict: 'validé', label: 'Validé', tone: 'success', icon: 'check-circle' };
  }
  if (verified === 0)
    return { verdict: 'rejeté', label: 'Rejeté', tone: 'danger', icon: 'x-circle' };
  return { verdict: 'à vérifier', label: 'À vérifier', tone: 'gold', icon: 'clock' };
}

export function similarityMatchLabel(type?: string): string {
  if (type === 'exact_normalized') return 'nom identique';
  if (type === 'levenshtein') return 'typos mineurs';
  return type === 'substring' ? 'nom partiellement contenu' : 'similarité';
}

export function statusPill(status: AccountStatus): { label: string; tone: Tone } {
  switch (status) {
    case 'active':
      return { label: 'Actif', tone: 'success' };
    case 'pending_admin':
      return { label: 'En attente', tone: 'warning' };
    case 'pending_phone':
      return { label: 'OTP en cours', tone: 'warning' };
    case 'rejected':
      return { label: 'Rejeté', tone: 'danger' };
    case 'suspended':
      return { label: 'Suspendu', tone: 'danger' };
    default:
      return { label: status, tone: 'neutral' };
  }
}

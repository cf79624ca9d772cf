import type { SessionStatus } from '../../../api/livingBooks';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import type { IconName } from '../../../theme/iconName';
import type { Tone } from '../../../theme/tones';

const SESSION_STATUS_LABEL: Record<SessionStatus, { label: string; tone: Tone; icon: IconName }> = {
  pending: { label: 'En attente', tone: 'gold', icon: 'clock' },
  confirmed: { label: 'Confirmée', tone: 'green', icon: 'check-circle' },
  completed: { label: 'Terminée', tone: 'gold', icon: 'check' },
  cancelled: { label: 'Annulée', tone: 'red', icon: 'x-circle' },
  no_show: { label: 'Absent', tone: 'red', icon: 'user-x' },
};

export function SessionStatusBadge({ status = 'pending' }: { status?: SessionStatus }) {
  const { label, tone, icon } = SESSION_STATUS_LABEL[status] ?? SESSION_STATUS_LABEL.pending;
  return <StatusBadge label={label} variant={tone} icon={icon} />;
}

import type { LivingBook, LivingBookSession, MeetingType } from '../../../api/livingBooks';
import { TeziAlert } from '../../../feedback/TeziAlert';
import type { IconName } from '../../../theme/iconName';
import { counted } from '../../../utils/counted';

export const ratingText = ({ rating_avg: rating }: LivingBook) =>
  rating ? rating.toFixed(1) : null;

export const sessionsText = ({ session_count: count }: LivingBook) =>
  counted(count ?? 0, 'session');

export const MEETING_TYPES: { key: MeetingType; label: string; icon: IconName }[] = [
  { key: 'in_person', label: 'En personne', icon: 'map-pin' },
  { key: 'video', label: 'Visio', icon: 'monitor' },
  { key: 'phone', label: 'Téléphone', icon: 'phone' },
];

export function meetingOf({ meeting_type: type, meeting_location: place }: LivingBookSession) {
  const known = MEETING_TYPES.find(({ key }) => key === type);
  return { icon: known?.icon ?? 'map-pin', label: known?.label, where: place ? ` — ${place}` : '' };
}

export const tellCreationComesSoon = () =>
  TeziAlert.show(
    'Tezi Sarime — Bientôt disponible',
    'La création de nouveaux livres vivants sera disponible très bientôt. En attendant, vous pouvez découvrir les livres vivants existants et réserver une session de lecture.',
    [{ text: 'OK', style: 'default' }],
  );

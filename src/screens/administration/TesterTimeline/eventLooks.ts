import type { IconName } from '../../../theme/iconName';
import type { Colors } from '../../../theme/tokens';
import type { Tone } from '../../../theme/tones';

interface EventLook {
  icon: IconName;
  color: keyof typeof Colors;
}

const EVENTS: [beginning: RegExp, look: EventLook][] = [
  [/^author_followed$/, { icon: 'feather', color: 'blue' }],
  [/^login$/, { icon: 'log-in', color: 'green' }],
  [/^account_created$/, { icon: 'user-plus', color: 'blue' }],
  [/^borrow/, { icon: 'book', color: 'gold' }],
  [/^reading_session/, { icon: 'clock', color: 'blue' }],
  [/^wishlist/, { icon: 'heart', color: 'red' }],
  [/^review/, { icon: 'star', color: 'orange' }],
  [/^message/, { icon: 'message-circle', color: 'blue' }],
  [/^friendship/, { icon: 'users', color: 'green' }],
  [/^notification/, { icon: 'bell', color: 'textMuted' }],
  [/^challenge/, { icon: 'trophy', color: 'orange' }],
];

export const eventLook = (type?: string | null): EventLook =>
  EVENTS.find(([beginning]) => beginning.test(type ?? ''))?.[1] ?? {
    icon: 'activity',
    color: 'gold',
  };

interface Family {
  label: string;
  icon: IconName;
}

const FAMILIES = new Map<string, Family>(
  Object.entries({
    borrow: { label: 'emprunt', icon: 'book' },
    reading: { label: 'session', icon: 'clock' },
    wishlist: { label: 'wishlist', icon: 'heart' },
    review: { label: 'revue', icon: 'star' },
    message: { label: 'message', icon: 'message-circle' },
    friendship: { label: 'ami', icon: 'users' },
    notification: { label: 'notif.', icon: 'bell' },
    activity: { label: 'activité', icon: 'activity' },
    author: { label: 'suivi auteur', icon: 'feather' },
    challenge: { label: 'défi', icon: 'trophy' },
    login: { label: 'connexion', icon: 'log-in' },
    account: { label: 'compte', icon: 'user-plus' },
  }),
);

export function familyCount(key: string, value: unknown): { text: string; icon: IconName } {
  const { label, icon } = FAMILIES.get(key) ?? { label: key, icon: 'activity' };
  const count = Number(value) || 0;
  return { text: `${count} ${label}${count > 1 ? 's' : ''}`, icon };
}

export function roleTag(role?: string | null): { label: string; tone: Tone } {
  if (role === 'super_admin') return { label: 'Super admin', tone: 'gold' };
  if (role === 'admin') return { label: 'Admin', tone: 'gold' };
  if (role === 'contributor') return { label: 'Contributeur', tone: 'green' };
  return { label: 'Membre', tone: 'neutral' };
}

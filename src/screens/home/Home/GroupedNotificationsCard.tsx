import { Pressable, Text, View } from 'react-native';

import type { Notification } from '../../../api/notifications';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHidden } from '../../../utils/a11y';

const GROUPS: [label: string, icon: IconName, types: string[]][] = [
  [
    'Activité sociale',
    'users',
    ['friend_request', 'friend_accepted', 'follow_new', 'review_like', 'review_comment'],
  ],
  [
    'Salons Corvane',
    'message-circle',
    [
      'corvane',
      'corvane_invite',
      'corvane_join_request',
      'corvane_join_approved',
      'corvane_message',
    ],
  ],
  ['Vos livres', 'book', ['batch_receive', 'member_batch_receive', 'book_available', 'wishlist_available']],
  ['Événements', 'calendar', ['event_reminder', 'event_joined', 'event_cancelled']],
  ['Sondages', 'bar-chart', ['corvane_poll']],
];

/** The groups that the notifications fall into, each with its count. */
export function groupNotifications(notifications: Pick<Notification, 'type'>[]) {
  const named = GROUPS.map(([label, icon, types]) => ({
    label,
    icon,
    count: notifications.filter(({ type }) => types.includes(type)).length,
  }));
  const others = notifications.length - named.reduce((sum, { count }) => sum + count, 0);
  return [...named, { label: 'Autres', icon: 'bell', count: others }].filter(({ count }) => count > 0);
}

interface Props {
  notifications?: Notification[];
  onOpenAll: () => void;
}

/** The latest notifications in a few words. */
export function GroupedNotificationsCard({ notifications = [], onOpenAll }: Props) {
  const groups = groupNotifications(notifications);
  if (groups.length === 0) return null;
  return (
    <Pressable
      {...a11yBtn('Voir toutes les notifications')}
      onPress={onOpenAll}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View {...a11yHidden} style={styles.shown}>
        <View style={styles.row}>
          <Icon name="bell" size={18} />
          <Text style={[texts.heading, styles.title]}>Vos notifications</Text>
          <Icon name="chevron-right" size={18} color={Colors.textMuted} />
        </View>
        <View style={styles.groups}>
          {groups.map(({ label, icon, count }) => (
            <StatusBadge key={label} icon={icon} label={`${count} ${label.toLowerCase()}`} size="md" />
          ))}
        </View>
      </View>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  card: {
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  pressed: { opacity: 0.85 },
  shown: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  title: { flex: 1 },
  groups: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
}));

import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Notification } from '../../../api/notifications';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yHidden } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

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
  [
    'Vos livres',
    'book',
    ['batch_receive', 'member_batch_receive', 'book_available', 'wishlist_available'],
  ],
  ['Événements', 'calendar', ['event_reminder', 'event_joined', 'event_cancelled']],
  ['Sondages', 'bar-chart', ['corvane_poll']],
];

function groupNotifications(notifications: Pick<Notification, 'type'>[]) {
  const named = GROUPS.map(([label, icon, types]) => ({
    label,
    icon,
    count: notifications.filter(({ type }) => types.includes(type)).length,
  }));
  const others = notifications.length - named.reduce((sum, { count }) => sum + count, 0);
  return [...named, { label: 'Autres', icon: 'bell', count: others }].filter(
    ({ count }) => count > 0,
  );
}

export function GroupedNotificationsCard({ notifications }: { notifications: Notification[] }) {
  const navigation = useNavigation();
  const groups = groupNotifications(notifications);
  if (groups.length === 0) return null;
  return (
    <Touch
      label="Voir toutes les notifications"
      onPress={() => navigation.navigate('Notifications')}
      style={styles.card}
    >
      <View {...a11yHidden} style={styles.shown}>
        <View style={layout.row}>
          <Icon name="bell" size={18} />
          <Text style={[texts.heading, layout.fill]}>Vos notifications</Text>
          <Icon name="chevron-right" size={18} color={Colors.textMuted} />
        </View>
        <View style={layout.wrap}>
          {groups.map(({ label, icon, count }) => (
            <StatusBadge
              key={label}
              icon={icon}
              label={`${count} ${label.toLowerCase()}`}
              size="md"
            />
          ))}
        </View>
      </View>
    </Touch>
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
  shown: { gap: 12 },
}));

import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { notifications, type Notification } from '../../api/notifications';
import { minHitSlop } from '../../platform/a11y';
import { longPress } from '../../platform/input/longPress';
import { useNotifications } from '../../session/NotificationsProvider';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { NotificationPreview } from './NotificationPreview';

export function NotificationBell() {
  const navigation = useNavigation();
  const { unreadCount, isKnown, setUnreadCount } = useNotifications();
  const [isOpen, setOpen] = useState(false);
  const [preview, setPreview] = useState<Notification[]>([]);
  const [isLoading, setLoading] = useState(false);
  const [isMarking, setMarking] = useState(false);

  const showPreview = async () => {
    setOpen(true);
    setLoading(true);
    const query = { page: 1, limit: 3, unread_only: true };
    const answer = await notifications.list(query).catch(() => null);
    if (answer?.success) setPreview(answer.data ?? []);
    setLoading(false);
  };

  const markAllRead = async () => {
    setMarking(true);
    const answer = await notifications.markAllRead().catch(() => null);
    if (answer?.success) {
      setUnreadCount(0);
      setPreview([]);
    }
    setMarking(false);
  };

  const openList = () => {
    setOpen(false);
    navigation.navigate('Notifications');
  };

  const none = isKnown ? ', aucune non lue' : '';
  const unread = unreadCount > 0 ? `, ${unreadCount} non lues` : none;
  return (
    <>
      <Touch
        label={`Notifications${unread}`}
        {...longPress('Aperçu des notifications', () => void showPreview())}
        delayLongPress={400}
        hitSlop={minHitSlop}
        onPress={openList}
        style={layout.tap}
      >
        <Icon name="bell" size={22} color={Colors.gold} />
        {unreadCount > 0 && (
          <View style={styles.badge}>
            <Text allowFontScaling={false} style={styles.count}>
              {unreadCount > 99 ? '99+' : unreadCount}
            </Text>
          </View>
        )}
      </Touch>
      <NotificationPreview
        visible={isOpen}
        items={preview}
        isLoading={isLoading}
        isMarking={isMarking}
        onMarkAllRead={() => void markAllRead()}
        onOpenList={openList}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  badge: {
    position: 'absolute',
    top: 2,
    left: 22,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderWidth: 1.5,
    borderColor: Colors.bgCard,
    borderRadius: 9,
    backgroundColor: Colors.danger,
    pointerEvents: 'none',
  },
  count: {
    color: Colors.textInverse,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    lineHeight: 14,
  },
}));

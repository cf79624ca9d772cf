import { Text, View } from 'react-native';

import type { Notification } from '../../api/notifications';
import { Spinner } from '../../platform/views/Spinner';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { GoldButton } from '../buttons/GoldButton';
import { OutlineButton } from '../buttons/OutlineButton';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { BottomSheet } from '../sheets/BottomSheet';
import { ShortText } from '../texts/ShortText';

interface Props {
  visible: boolean;
  items: Notification[];
  isLoading: boolean;
  isMarking: boolean;
  onMarkAllRead: () => void;
  onOpenList: () => void;
  onClose: () => void;
}

export function NotificationPreview({
  visible,
  items,
  isLoading,
  isMarking,
  onMarkAllRead,
  onOpenList,
  onClose,
}: Props) {
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title="Notifications"
      closeLabel="Fermer"
      maxHeight="70%"
      dimColor="rgba(0,0,0,0.5)"
      bodyStyle={styles.rows}
      footer={
        <View style={layout.columns}>
          <OutlineButton
            label="Tout marquer comme lu"
            onPress={onMarkAllRead}
            disabled={items.length === 0}
            loading={isMarking}
            style={[styles.button, styles.markAll]}
          />
          <GoldButton label="Voir tout" onPress={onOpenList} style={styles.button} />
        </View>
      }
    >
      {isLoading ? (
        <Spinner style={styles.waiting} />
      ) : items.length === 0 ? (
        <Text style={styles.nothing}>Aucune notification non lue.</Text>
      ) : (
        items.map(({ id, uuid, title, body }) => (
          <Touch
            key={id ?? uuid}
            label={`${title || 'Notification'} — ouvrir`}
            onPress={onOpenList}
            style={styles.row}
          >
            <View style={styles.disc}>
              <Icon name="bell" size={14} color={Colors.gold} />
            </View>
            <View style={layout.lines}>
              {title ? (
                <ShortText lines={1} style={styles.title}>
                  {title}
                </ShortText>
              ) : null}
              {body ? (
                <ShortText lines={2} style={styles.body}>
                  {frenchSpacing(body)}
                </ShortText>
              ) : null}
            </View>
          </Touch>
        ))
      )}
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  waiting: { padding: Spacing.lg },
  nothing: {
    padding: Spacing.lg,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
  rows: { gap: 0, paddingTop: 0, paddingBottom: Spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: Spacing.sm,
  },
  disc: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.goldBg,
  },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 13 },
  body: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  button: { flex: 1, paddingHorizontal: Spacing.xs },
  markAll: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
}));

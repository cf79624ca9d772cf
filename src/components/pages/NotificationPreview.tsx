import { ActivityIndicator, Pressable, ScrollView, Text, View } from 'react-native';

import type { Notification } from '../../api/notifications';
import { a11yBtn } from '../../utils/a11y';
import { Icon } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { BottomSheet } from '../sheets/BottomSheet';
import { GoldButton } from '../buttons/GoldButton';
import { OutlineButton } from '../buttons/OutlineButton';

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
      footer={
        <View style={styles.actions}>
          <OutlineButton
            label="Tout marquer comme lu"
            onPress={onMarkAllRead}
            disabled={items.length === 0}
            loading={isMarking}
            style={[styles.action, styles.markAll]}
          />
          <GoldButton label="Voir tout" onPress={onOpenList} style={styles.action} />
        </View>
      }
    >
      {isLoading ? (
        <ActivityIndicator size="small" color={Colors.gold} style={styles.waiting} />
      ) : items.length === 0 ? (
        <Text style={styles.nothing}>Aucune notification non lue.</Text>
      ) : (
        <ScrollView contentContainerStyle={styles.rows}>
          {items.map(({ id, uuid, title, body }) => (
            <Pressable
              key={id ?? uuid}
              {...a11yBtn(`${title || 'Notification'} — ouvrir`)}
              onPress={onOpenList}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <View style={styles.disc}>
                <Icon name="bell" size={14} color={Colors.gold} />
              </View>
              <View style={styles.texts}>
                {title ? (
                  <Text numberOfLines={1} style={styles.title}>
                    {title}
                  </Text>
                ) : null}
                {body ? (
                  <Text numberOfLines={2} style={styles.body}>
                    {body}
                  </Text>
                ) : null}
              </View>
            </Pressable>
          ))}
        </ScrollView>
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
  rows: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: Spacing.sm,
  },
  pressed: { opacity: 0.7 },
  disc: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: Colors.goldBg,
  },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 13 },
  body: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  actions: { flexDirection: 'row', gap: Spacing.sm },
  action: { flex: 1 },
  markAll: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
}));

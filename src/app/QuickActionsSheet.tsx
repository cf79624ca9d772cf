import { Animated, Pressable, ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touch } from '../components/buttons/Touch';
import { Icon } from '../components/icons/Icon';
import { Layer } from '../components/sheets/Layer';
import { a11yBtn, a11yHdr } from '../platform/a11y';
import { themedStyles } from '../theme/themedStyles';
import { Colors, PHONE_WIDTH, Radius, Spacing, Typography } from '../theme/tokens';
import type { QuickAction } from './quickActions';

interface Props {
  visible: boolean;
  actions: QuickAction[];
  unreadMessages: number;
  progress: Animated.Value;
  onChoose: (action: QuickAction) => void;
  onClose: () => void;
  onClosed: () => void;
}

export function QuickActionsSheet({
  visible,
  actions,
  unreadMessages,
  progress,
  onChoose,
  onClose,
  onClosed,
}: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Layer visible={visible} onClose={onClose} onClosed={onClosed} label="Menu d'actions rapides">
      <Animated.View style={[styles.layer, { opacity: progress }]}>
        <Pressable
          onPress={onClose}
          style={styles.overlay}
          {...a11yBtn("Fermer le menu d'actions rapides")}
        />
        <View style={[styles.sheet, { paddingBottom: Spacing.md + bottom }]}>
          <Text style={styles.title} {...a11yHdr()}>
            Actions rapides
          </Text>
          <Text style={styles.subtitle}>Choisissez une action pour continuer</Text>
          <ScrollView>
            {actions.map((action) => (
              <ActionRow
                key={action.id}
                action={action}
                badge={action.id === 'messages' ? unreadMessages : 0}
                onPress={() => onChoose(action)}
              />
            ))}
          </ScrollView>
        </View>
      </Animated.View>
    </Layer>
  );
}

interface RowProps {
  action: QuickAction;
  badge: number;
  onPress: () => void;
}

function ActionRow({ action: { icon, label, colorKey }, badge, onPress }: RowProps) {
  const spot = {
    backgroundColor: Colors[`${colorKey}Bg`],
    borderColor: Colors[`${colorKey}Border`],
  };
  return (
    <Touch label={label} onPress={onPress} style={styles.row}>
      <View style={[styles.spot, spot]}>
        <Icon name={icon} size={20} color={Colors[colorKey]} />
      </View>
      <Text style={styles.label}>{label}</Text>
      {badge > 0 && <Text style={styles.badge}>{badge > 99 ? '99+' : badge}</Text>}
      <Icon name="chevron-right" size={18} color={Colors.textFaint} />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  layer: { flex: 1, justifyContent: 'flex-end' },
  overlay: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0,0,0,0.55)' },
  sheet: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: PHONE_WIDTH,
    maxHeight: '90%',
    paddingTop: Spacing.lg,
    paddingHorizontal: Spacing.md,
    borderTopLeftRadius: Radius.xl,
    borderTopRightRadius: Radius.xl,
    backgroundColor: Colors.bgCard,
  },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18 },
  subtitle: {
    marginTop: Spacing.xs,
    marginBottom: Spacing.sm,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: Spacing.sm },
  spot: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { flex: 1, color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 15 },
  badge: {
    minWidth: 20,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    textAlign: 'center',
    color: Colors.textInverse,
    backgroundColor: Colors.danger,
    fontFamily: Typography.sansBold,
    fontSize: 11,
  },
}));

import { Pressable, Text, View } from 'react-native';

import { a11yToggle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { REASONS } from './reasons';

interface Props {
  reason: (typeof REASONS)[number];
  isChosen: boolean;
  onChoose: () => void;
}

export function ReasonCard({ reason, isChosen, onChoose }: Props) {
  const { id, label, description, icon } = reason;
  const accent = id === 'lost' ? Colors.danger : Colors.gold;
  const color = isChosen ? accent : Colors.textMuted;
  return (
    <Pressable
      {...a11yToggle(label, isChosen)}
      accessibilityRole="radio"
      accessibilityHint={description}
      onPress={onChoose}
      style={({ pressed }) => [
        styles.card,
        isChosen && (id === 'lost' ? styles.lost : styles.chosen),
        pressed && styles.pressed,
      ]}
    >
      <View style={styles.row}>
        <Icon name={icon} size={20} color={color} />
        <Text style={[styles.label, isChosen && { color: accent }]}>{label}</Text>
        {isChosen && <Icon name="check" size={18} color={accent} />}
      </View>
      <Text style={styles.description}>{description}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.xs,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  lost: { borderColor: Colors.danger, backgroundColor: Colors.dangerBg },
  pressed: { opacity: 0.7 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  label: { flex: 1, color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 15 },
  description: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
  },
}));

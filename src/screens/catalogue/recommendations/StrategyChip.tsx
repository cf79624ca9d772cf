import { Pressable, Text, View } from 'react-native';

import { toneColors } from '../../../components/notices/tones';
import { a11yTab } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { resolveStrategyBadge } from '../../../utils/recommendationStrategies';

interface Props {
  strategy: string;
  label: string;
  icon: string;
  isSelected: boolean;
  onPress: () => void;
}

export function StrategyChip({ strategy, label, icon, isSelected, onPress }: Props) {
  const { text, background, frame } = toneColors(resolveStrategyBadge(strategy).colorKey);
  const color = isSelected ? Colors.textInverse : text;
  const fill = isSelected
    ? { backgroundColor: text, borderColor: text }
    : { backgroundColor: background, borderColor: frame };
  return (
    <Pressable
      {...a11yTab(`Filtrer par : ${label}`, isSelected)}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <View style={[styles.chip, fill]}>
        <Icon name={icon} size={13} color={color} />
        <Text style={[styles.label, { color }]}>{label}</Text>
      </View>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: Radius.full,
  },
  label: { fontFamily: Typography.sansMedium, fontSize: 13 },
}));

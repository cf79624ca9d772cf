import { Platform, Pressable, Text } from 'react-native';

import { a11yBtn, minHitSlop } from '../../../../utils/a11y';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../../theme/tokens';

interface Props {
  icon: IconName;
  /** What is spoken. */
  label: string;
  text?: string;
  active?: boolean;
  /** Whether being active is what a press changes. */
  isToggle?: boolean;
  onPress: () => void;
}

/** A control of the filter row as small as a finger allows. */
export function SquareChip({ icon, label, text, active = false, isToggle, onPress }: Props) {
  const color = active ? Colors.textInverse : Colors.gold;
  const state = Platform.OS === 'web' ? { 'aria-pressed': active } : { 'aria-selected': active };
  return (
    <Pressable
      {...a11yBtn(label)}
      {...(isToggle && state)}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, active && styles.active, pressed && styles.pressed]}
    >
      <Icon name={icon} size={text ? 12 : 18} color={color} />
      {text ? (
        <Text numberOfLines={1} style={[styles.text, { color }]}>
          {text}
        </Text>
      ) : null}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 3,
    minWidth: 44,
    height: 44,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  active: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  pressed: { opacity: 0.7 },
  text: { fontFamily: Typography.sansBold, fontSize: 12 },
}));

import { Pressable, type ViewStyle } from 'react-native';

import { a11yBtn, a11yChosen, MIN_TAP_SIZE } from '../../../feedback/a11y';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  label: string;
  accessibilityLabel: string;
  isChosen: boolean;
  onPress: () => void;
  style?: ViewStyle;
}

/** A day or a time: the chosen one stands out more than among the kit's chips. */
export function PickChip({ label, accessibilityLabel, isChosen, onPress, style }: Props) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      {...a11yChosen(isChosen)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        isChosen && styles.chosen,
        pressed && styles.pressed,
        style,
      ]}
    >
      <OneLineText style={[styles.label, isChosen && styles.chosenLabel]}>{label}</OneLineText>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  chip: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 22,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  pressed: { opacity: 0.7 },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chosenLabel: { color: Colors.textInverse, fontFamily: Typography.sansBold },
}));

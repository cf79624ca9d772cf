import { useRef } from 'react';
import { Pressable, ScrollView, type LayoutChangeEvent, type ViewStyle } from 'react-native';

import { a11yBtn, a11yChosen, MIN_TAP_SIZE } from '../../../utils/a11y';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

interface Chip {
  label: string;
  accessibilityLabel: string;
  isChosen: boolean;
  onPress: () => void;
}

interface Props {
  chips: Chip[];
  accessibilityLabel?: string;
  style?: ViewStyle;
  contentStyle?: ViewStyle;
}

/** Days or times side by side. At first the chosen one is in sight. */
export function ChipRow({ chips, accessibilityLabel, style, contentStyle }: Props) {
  const row = useRef<ScrollView>(null);
  const isShown = useRef(false);
  const showOnce = ({ nativeEvent }: LayoutChangeEvent) => {
    if (isShown.current) return;
    isShown.current = true;
    row.current?.scrollTo({ x: nativeEvent.layout.x - Spacing.md, animated: false });
  };
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      accessibilityLabel={accessibilityLabel}
      style={style}
      contentContainerStyle={[styles.chips, contentStyle]}
    >
      {chips.map(({ label, accessibilityLabel: chipLabel, isChosen, onPress }) => (
        <Pressable
          key={label}
          {...a11yBtn(chipLabel)}
          {...a11yChosen(isChosen)}
          onLayout={isChosen ? showOnce : undefined}
          onPress={() => {
            void haptic('light');
            onPress();
          }}
          style={({ pressed }) => [
            styles.chip,
            isChosen && styles.chosen,
            pressed && styles.pressed,
          ]}
        >
          <OneLineText style={[styles.label, isChosen && styles.chosenLabel]}>{label}</OneLineText>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = themedStyles(() => ({
  chips: { gap: Spacing.sm },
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

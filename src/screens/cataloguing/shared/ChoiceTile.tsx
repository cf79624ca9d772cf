import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { a11yBtn, a11yChosen, MIN_TAP_SIZE } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

interface Props {
  accessibilityLabel: string;
  isChosen: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** One of several to choose from, in gold when it is the chosen one. */
export function ChoiceTile({ accessibilityLabel, isChosen, onPress, style, children }: Props) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      {...a11yChosen(isChosen)}
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        style,
        isChosen && styles.chosen,
        pressed && styles.pressed,
      ]}
    >
      {children}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  tile: {
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
}));

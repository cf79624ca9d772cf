import type { ReactNode } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';

import { LabelledAbove } from '../../hooks/useSpoken';
import { minHitSlop, sentences } from '../../platform/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Makes the whole card a button. In a card that holds a button, put the rest into a `Touch` instead. */
  onPress?: () => void;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

export function Card({ children, style, onPress, accessibilityLabel, accessibilityHint }: Props) {
  if (!onPress) return <View style={[styles.card, style]}>{children}</View>;
  return (
    <LabelledAbove value={!!accessibilityLabel}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel && sentences(accessibilityLabel)}
        accessibilityHint={accessibilityHint}
        hitSlop={minHitSlop}
        onPress={onPress}
        style={({ pressed }) => [styles.card, pressed && styles.pressed, style]}
      >
        {children}
      </Pressable>
    </LabelledAbove>
  );
}

const styles = themedStyles(() => ({
  card: {
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  pressed: { opacity: 0.92, transform: [{ scale: 0.985 }] },
}));

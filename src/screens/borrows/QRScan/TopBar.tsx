import { Pressable, Text, View } from 'react-native';

import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { useLeave } from './useLeave';

export function TopBar({ title }: { title: string }) {
  const leave = useLeave();
  return (
    <View style={styles.bar}>
      <Pressable
        {...a11yBtn('Annuler')}
        hitSlop={minHitSlop}
        onPress={leave}
        style={({ pressed }) => [minTapStyle(styles.cancel), pressed && styles.pressed]}
      >
        <Icon name="x" size={18} color={Colors.gold} />
        <Text maxFontSizeMultiplier={1.4} style={styles.cancelText}>
          Annuler
        </Text>
      </Pressable>
      <Text {...a11yHdr()} maxFontSizeMultiplier={1.4} style={styles.title}>
        {title}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  cancel: { flexDirection: 'row', gap: 6 },
  pressed: { opacity: 0.7 },
  cancelText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 14 },
  title: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 17,
    lineHeight: 22,
    textAlign: 'right',
  },
}));

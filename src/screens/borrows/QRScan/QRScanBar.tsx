import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';

export function QRScanBar({ title }: { title: string }) {
  const leave = useLeavePage();
  return (
    <View style={styles.bar}>
      <Pressable
        {...a11yBtn('Annuler')}
        hitSlop={minHitSlop}
        onPress={leave}
        style={({ pressed }) => [minTapStyle(styles.cancel), pressed && styles.pressed]}
      >
        <Icon name="x" size={18} color={Colors.gold} />
        <Text maxFontSizeMultiplier={1.4} style={texts.link}>
          Annuler
        </Text>
      </Pressable>
      <Text {...a11yHdr()} maxFontSizeMultiplier={1.4} style={[texts.heading, styles.title]}>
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
  title: { flex: 1, textAlign: 'right' },
}));

import { Text, View } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { a11yHdr, minHitSlop } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

export function QRScanBar({ title }: { title: string }) {
  const leave = useLeavePage();
  return (
    <View style={styles.bar}>
      <Touch
        label="Annuler"
        hitSlop={minHitSlop}
        onPress={leave}
        style={[layout.tap, styles.cancel]}
      >
        <Icon name="x" size={18} color={Colors.gold} />
        <Text maxFontSizeMultiplier={1.4} style={texts.link}>
          Annuler
        </Text>
      </Touch>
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
  title: { flex: 1, textAlign: 'right' },
}));

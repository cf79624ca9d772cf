import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yText } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  /** A count is "–" when not known. One that the service leaves out shows as 0. */
  counters: [icon: IconName, label: string, count?: number | '–'][];
}

export const Counters = ({ counters }: Props) => (
  <View style={styles.row}>
    {counters.map(([icon, label, count = 0]) => (
      <View key={label} {...a11yText(`${label} : ${count}`)} style={styles.tile}>
        <Icon name={icon} size={16} />
        <Text maxFontSizeMultiplier={1.4} style={texts.title}>
          {count}
        </Text>
        <WholeWords style={styles.label}>{label}</WholeWords>
      </View>
    ))}
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 2,
    paddingVertical: 10,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  label: { ...texts.fine, textAlign: 'center' },
}));

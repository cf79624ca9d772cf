import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  text?: string | null;
  numberOfLines?: number;
  isGold?: boolean;
}

/** One fact of a card or a sheet. Nothing where there is none. */
export function IconLine({ icon, text, numberOfLines, isGold = false }: Props) {
  if (!text) return null;
  const color = isGold ? Colors.gold : Colors.textMuted;
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <Icon name={icon} size={14} color={color} />
      </View>
      <Text numberOfLines={numberOfLines} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  // As high as a line, so that the icon stands level with the first.
  icon: { height: 20, justifyContent: 'center' },
  text: { flex: 1, fontFamily: Typography.sans, fontSize: 13, lineHeight: 20 },
}));

import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  text: string;
  /** The most lines to show; 0 for all of them. */
  lines?: number;
}

/** One fact about a relay. */
export function InfoRow({ icon, text, lines = 2 }: Props) {
  return (
    <View style={styles.row}>
      <Icon name={icon} size={14} color={Colors.textMuted} style={styles.icon} />
      <Text numberOfLines={lines} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 8 },
  icon: { marginTop: 2 },
  text: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
}));

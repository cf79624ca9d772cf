import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../feedback/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** One fact about a relay. */
export function InfoRow({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.row}>
      <Icon name={icon} size={14} color={Colors.textMuted} style={styles.icon} />
      <Text numberOfLines={2} style={styles.text}>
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

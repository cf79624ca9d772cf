import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

/** Stands in an empty list. */
export function NothingThere({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.block}>
      <Icon name={icon} size={40} color={Colors.textFaint} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { alignItems: 'center', gap: 12, padding: Spacing.xl },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 15,
    textAlign: 'center',
  },
}));

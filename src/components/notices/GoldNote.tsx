import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { Icon, type IconName } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';

interface Props {
  icon?: IconName;
  text: string;
  style?: StyleProp<ViewStyle>;
}

/** Says what a page is for, above its list. What the member must notice is an `InfoBanner`. */
export function GoldNote({ icon, text, style }: Props) {
  return (
    <View style={[styles.note, style]}>
      {icon && <Icon name={icon} size={18} color={Colors.gold} />}
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  note: {
    flexDirection: 'row',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginVertical: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  text: {
    flex: 1,
    color: Colors.gold,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
  },
}));

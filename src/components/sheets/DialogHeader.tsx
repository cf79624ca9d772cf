import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { a11yHdr } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing } from '../../theme/tokens';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Icon, IconTouchable } from '../icons/Icon';

interface Props {
  icon?: IconName;
  title: string;
  closeLabel: string;
  onClose: () => void;
  style?: StyleProp<ViewStyle>;
}

export const DialogHeader = ({ icon, title, closeLabel, onClose, style }: Props) => (
  <View style={[styles.header, style]}>
    {icon && <Icon name={icon} size={20} />}
    <Text {...a11yHdr()} style={[texts.heading, layout.fill]}>
      {frenchSpacing(title)}
    </Text>
    <IconTouchable
      name="x"
      size={20}
      color={Colors.textMuted}
      accessibilityLabel={closeLabel}
      onPress={onClose}
    />
  </View>
);

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.xs,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.xs,
  },
}));

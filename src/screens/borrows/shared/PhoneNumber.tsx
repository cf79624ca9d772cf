import { Linking, Pressable, Text } from 'react-native';

import { a11yLink, MIN_TAP_SIZE } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { phoneLink } from '../../../utils/outsideLinks';

interface Props {
  phone?: string | null;
  accessibilityLabel: string;
}

/** Where nothing can dial, the number can still be read. */
const dial = (phone: string) => {
  void haptic('light');
  Linking.openURL(phoneLink(phone)).catch(() => undefined);
};

export function PhoneNumber({ phone, accessibilityLabel }: Props) {
  const number = phone?.trim();
  if (!number) return null;
  return (
    <Pressable
      {...a11yLink(accessibilityLabel)}
      onPress={() => dial(number)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name="phone" size={14} color={Colors.gold} />
      <Text style={styles.number}>{number}</Text>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  row: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MIN_TAP_SIZE,
  },
  pressed: { opacity: 0.7 },
  number: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 14 },
}));

/*
 * Draws a phone number as a pressable line with an icon; pressing it runs the onCall given by the
 * parent, so dialling and its errors are handled outside.
 */
import { Pressable, Text } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yBtn, MIN_TAP_SIZE } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  phone: string;
  /**
   * Read out in place of the bare number, so it should also say who is being called.
   */
  accessibilityLabel: string;
  onCall: () => void;
}

export function PhoneRow({ phone, accessibilityLabel, onCall }: Props) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      onPress={onCall}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name="phone" size={14} color={Colors.success} />
      <Text style={styles.number}>{phone}</Text>
    </Pressable>
  );
}

/**
 * The negative vertical margin gives back 10 above and 10 below, so the row is at least
 * MIN_TAP_SIZE high for touch yet takes up 20 less in the column around it.
 */
const styles = themedStyles(() => ({
  // As high as a finger needs, without pushing the lines around it apart.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    minHeight: MIN_TAP_SIZE,
    marginVertical: -10,
    paddingRight: 12,
  },
  pressed: { opacity: 0.6 },
  number: {
    flexShrink: 1,
    color: Colors.success,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 18,
  },
}));

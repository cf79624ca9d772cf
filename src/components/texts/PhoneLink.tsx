import { Linking, Text } from 'react-native';

import { MIN_TAP_SIZE } from '../../platform/a11y';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { haptic } from '../../utils/haptic';
import { phoneLink } from '../../utils/outsideLinks';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  phone?: string | null;
  name?: string | null;
  accessibilityLabel?: string;
  role?: 'link' | 'button';
  onPress?: (phone: string) => void;
  color?: string;
  isUnderlined?: boolean;
}

/** Devices that cannot dial still show the number. */
const dial = (phone: string) => {
  void haptic('light');
  Linking.openURL(phoneLink(phone)).catch(() => undefined);
};

export function PhoneLink({
  phone,
  name,
  accessibilityLabel,
  role = 'link',
  onPress = dial,
  color = Colors.gold,
  isUnderlined = false,
}: Props) {
  const number = phone?.trim();
  if (!number) return null;
  const label = accessibilityLabel ?? `Appeler ${name ? `${name} au ` : ''}${number}`;
  return (
    <Touch label={label} role={role} onPress={() => onPress(number)} style={styles.row}>
      <Icon name="phone" size={14} color={color} />
      <Text style={[texts.link, layout.shrink, isUnderlined && styles.underlined, { color }]}>
        {number}
      </Text>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  // Tall enough for a finger, without pushing the lines around it apart.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    minHeight: MIN_TAP_SIZE,
    marginVertical: -10,
    paddingVertical: 10,
  },
  underlined: { textDecorationLine: 'underline' },
}));

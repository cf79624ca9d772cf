import type { ReactNode } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../theme/tokens';
import { toneColors } from '../../theme/tones';
import { frenchSpacing } from '../../utils/frenchSpacing';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

const ICONS = {
  info: 'info',
  warning: 'alert-triangle',
  success: 'check-circle',
  danger: 'x-circle',
};

interface Props {
  message?: ReactNode;
  variant?: keyof typeof ICONS;
  icon?: IconName;
  onClose?: () => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

export function InfoBanner({
  message,
  variant = 'info',
  icon,
  onClose,
  style,
  accessibilityLabel,
}: Props) {
  if (!message) return null;
  const tone = variant in ICONS ? variant : 'info';
  const { text, background, frame } = toneColors(tone);
  return (
    <View style={[styles.box, { backgroundColor: background, borderColor: frame }, style]}>
      <View
        accessible
        accessibilityRole="alert"
        accessibilityLabel={
          accessibilityLabel ?? (typeof message === 'string' ? message : undefined)
        }
        style={styles.notice}
      >
        <Icon name={icon ?? ICONS[tone]} size={18} color={text} />
        <Text style={[styles.message, { color: text }]}>
          {typeof message === 'string' ? frenchSpacing(message) : message}
        </Text>
      </View>
      {onClose && (
        <Touch label="Fermer le message" onPress={onClose} style={styles.close}>
          <Icon name="x" size={16} color={text} />
        </Touch>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  notice: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.sm },
  message: { flex: 1, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  // The negative margin keeps the cross level with the first line.
  close: {
    minWidth: 44,
    minHeight: 44,
    margin: -13,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));

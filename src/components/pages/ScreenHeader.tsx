import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { a11yHdr, MIN_TAP_SIZE } from '../../utils/a11y';
import { OneLineText } from '../../platform/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { BackButton } from './BackButton';
import { NotificationBell } from './NotificationBell';

interface Props {
  title: string;
  subtitle?: string;
  onBack?: () => void;
  /** Takes the bell's place; `false` keeps the place empty. */
  right?: ReactNode;
  showBell?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function ScreenHeader({
  title,
  subtitle,
  onBack,
  right,
  showBell = true,
  style,
}: Props) {
  return (
    <View style={[styles.header, style]}>
      <View style={styles.side}>{onBack && <BackButton onPress={onBack} />}</View>
      <View {...(title && a11yHdr(1))} style={styles.titles}>
        <OneLineText maxFontSizeMultiplier={1.4} minimumFontScale={0.55} style={styles.title}>
          {title}
        </OneLineText>
        {subtitle ? (
          <OneLineText maxFontSizeMultiplier={1.4} minimumFontScale={0.55} style={styles.subtitle}>
            {subtitle}
          </OneLineText>
        ) : null}
      </View>
      <View style={[styles.side, styles.right]}>{right ?? (showBell && <NotificationBell />)}</View>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  side: { minWidth: MIN_TAP_SIZE, minHeight: MIN_TAP_SIZE, justifyContent: 'center' },
  right: { alignItems: 'flex-end' },
  titles: { flex: 1, alignItems: 'stretch' },
  title: {
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    textAlign: 'center',
  },
  subtitle: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));

import { useState, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { a11yHdr, MIN_TAP_SIZE } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { ShortText } from '../texts/ShortText';
import { BackButton } from './BackButton';
import { NotificationBell } from './NotificationBell';

interface Props {
  title: string;
  subtitle?: string;
  onBack?: () => void;
  backLabel?: string;
  right?: ReactNode;
  showBell?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function ScreenHeader({
  title,
  subtitle,
  onBack,
  backLabel,
  right,
  showBell = true,
  style,
}: Props) {
  // Both sides take the same width, which centres the title. The left one has less where a long title needs the room.
  const [rightWidth, setRightWidth] = useState(MIN_TAP_SIZE);
  return (
    <View style={[styles.header, style]}>
      <View style={[styles.left, { maxWidth: rightWidth }, onBack && { minWidth: MIN_TAP_SIZE }]}>
        {onBack && <BackButton onPress={onBack} spoken={backLabel} />}
      </View>
      <View {...(title && a11yHdr(1))} style={styles.titles}>
        <OneLineText maxFontSizeMultiplier={1.4} minimumFontScale={0.55} style={styles.title}>
          {title}
        </OneLineText>
        {subtitle ? (
          <ShortText
            lines={1}
            shrinks
            maxFontSizeMultiplier={1.4}
            minimumFontScale={0.55}
            style={styles.subtitle}
          >
            {subtitle}
          </ShortText>
        ) : null}
      </View>
      <View
        onLayout={({ nativeEvent }) => setRightWidth(nativeEvent.layout.width)}
        style={[styles.right, !!right && styles.besideTitle]}
      >
        {right ?? (showBell && <NotificationBell />)}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  // Takes its room before the title does.
  left: { flexGrow: 1000 },
  right: { minWidth: MIN_TAP_SIZE, alignItems: 'flex-end' },
  // A button with a frame would touch the title.
  besideTitle: { paddingLeft: Spacing.sm },
  titles: { flexGrow: 1, flexShrink: 1 },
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

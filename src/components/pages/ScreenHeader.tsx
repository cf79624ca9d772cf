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
  // Both sides take the same width, which centres the title. A long title pushes the left one back to the width
  // of its button.
  const [rightWidth, setRightWidth] = useState(MIN_TAP_SIZE);
  return (
    <View style={[styles.header, style]}>
      <View
        style={[
          styles.side,
          styles.left,
          { flexBasis: rightWidth },
          onBack && { minWidth: MIN_TAP_SIZE },
        ]}
      >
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
      <View style={[styles.side, styles.right]}>
        <View
          onLayout={({ nativeEvent }) => setRightWidth(nativeEvent.layout.width)}
          style={[styles.tools, !!right && styles.besideTitle]}
        >
          {right ?? (showBell && <NotificationBell />)}
        </View>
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
  side: { flexGrow: 1, minHeight: MIN_TAP_SIZE, justifyContent: 'center' },
  // The title must not give way by the smallest part of a pixel: its letters would shrink, and go on shrinking.
  left: { flexShrink: 100_000 },
  // A row, so that the buttons are measured at their natural width.
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  tools: { minWidth: MIN_TAP_SIZE, alignItems: 'flex-end' },
  // A button with a frame would touch the title.
  besideTitle: { paddingLeft: Spacing.sm },
  titles: { flexShrink: 1 },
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

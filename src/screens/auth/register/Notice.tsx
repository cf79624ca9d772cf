/*
 * Draws a framed box with an icon and a text, all in the colours of one tone. Given an alert, the
 * box becomes a single element for screen readers, which read that wording instead of the
 * children.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { type Tone, toneColors } from '../../../components/tones';
import { Icon, type IconName } from '../../../feedback/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  icon: IconName;
  tone?: Tone;
  /** What is announced in place of the text. */
  alert?: string;
  /**
   * Rendered inside a Text, so bold words can be nested Text elements and "\n" breaks the line.
   */
  children: ReactNode;
}

/** Like `InfoBanner`, for a text with bold words. */
export function Notice({ icon, tone = 'info', alert, children }: Props) {
  const { text, background, frame } = toneColors(tone);
  return (
    <View
      {...(alert && { accessible: true, accessibilityRole: 'alert', accessibilityLabel: alert })}
      style={[styles.box, { backgroundColor: background, borderColor: frame }]}
    >
      <Icon name={icon} size={18} color={text} />
      <Text style={[styles.text, { color: text }]}>{children}</Text>
    </View>
  );
}

/**
 * The icon stays level with the top of a text that runs over several lines.
 */
const styles = themedStyles(() => ({
  box: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  text: { flex: 1, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));

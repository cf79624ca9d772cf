import { Platform, StyleSheet, type TextStyle } from 'react-native';

import { themedStyles } from './themedStyles';
import { Colors, Spacing, Typography } from './tokens';

/** Browsers slant the upright font. Phones need the italic one: iPhones do not slant, Android shows its own font. */
const italic = (face: string): TextStyle =>
  Platform.OS === 'web'
    ? { fontFamily: face, fontStyle: 'italic' }
    : { fontFamily: `${face}_Italic` };

/**
 * Headings: `pageTitle` on a page without a header, `title` in a sheet, a dialog or a card, `heading` over a
 * section. In a row: `strong` for its first line, `small` for further ones, `fine` for dates and counts.
 * Where a text differs, write only the difference: `[texts.small, { fontSize: 12 }]`.
 */
export const texts = themedStyles(() => ({
  pageTitle: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24, lineHeight: 31 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  heading: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },

  strong: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  medium: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  body: { color: Colors.text, fontFamily: Typography.sans, fontSize: 15, lineHeight: 22 },

  muted: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  small: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  fine: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 0.8,
    textTransform: 'uppercase',
  },

  link: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  error: { color: Colors.danger, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },

  code: {
    color: Colors.text,
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 15,
    lineHeight: 22,
  },

  /** For words inside another text. */
  bold: { fontFamily: Typography.sansBold },
  accent: { color: Colors.gold, fontFamily: Typography.sansBold },
  italic: italic(Typography.sans),
  quote: italic(Typography.serifRegular),
  centred: { textAlign: 'center' },
}));

export const layout = StyleSheet.create({
  fill: { flex: 1 },
  /** For long texts in a row, so that they wrap. */
  shrink: { flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  columns: { flexDirection: 'row', gap: Spacing.sm },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  stack: { gap: Spacing.sm },
  lines: { flex: 1, gap: 2 },
  cover: { position: 'absolute', inset: 0 },
  hidden: { display: 'none' },
  /** For an `Input` in a parent that has a `gap`. */
  field: { marginBottom: 0 },
  tap: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});

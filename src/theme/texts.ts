import { Platform, StyleSheet } from 'react-native';

import { themedStyles } from './themedStyles';
import { Colors, Spacing, Typography } from './tokens';

/**
 * For `style={texts.small}`. Write only the difference where a text differs: `[texts.small, { fontSize: 12
 * }]`.
 */
export const texts = themedStyles(() => ({
  /** The page's title when it is not in the header. */
  pageTitle: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24, lineHeight: 31 },
  /** Of a sheet, a dialog or a single card. */
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  /** Of a section. */
  heading: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },

  /** First line of a row: a book's title, a member's name. */
  strong: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  /** Choices, field contents, values. */
  medium: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  body: { color: Colors.text, fontFamily: Typography.sans, fontSize: 15, lineHeight: 22 },

  muted: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  /** Further lines of a row or a card. */
  small: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  /** Dates, counts and marginal notes. */
  fine: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  /** Above a field or a group. */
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
  italic: { fontStyle: 'italic' },
  centred: { textAlign: 'center' },
}));

/**
 * For `style={layout.row}`. Write only the difference where a layout differs: `[layout.row, { gap: 12 }]`.
 */
export const layout = StyleSheet.create({
  fill: { flex: 1 },
  /** For long texts in a row, so that they wrap. */
  shrink: { flexShrink: 1 },
  /** An icon and its text, a title and its button. */
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  /** Equal heights: buttons, figures. */
  columns: { flexDirection: 'row', gap: Spacing.sm },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  stack: { gap: Spacing.sm },
  /** Text lines beside a picture or an icon. */
  lines: { flex: 1, gap: 2 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  cover: { position: 'absolute', inset: 0 },
  /** Hides a view but keeps its state. */
  hidden: { display: 'none' },
  /** For an `Input` in a parent that has a `gap`. */
  field: { marginBottom: 0 },
  /** The smallest size that fingers hit safely. */
  tap: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});

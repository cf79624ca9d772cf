import { Platform, StyleSheet } from 'react-native';

import { themedStyles } from './themedStyles';
import { Colors, Spacing, Typography } from './tokens';

/**
 * The app's text styles, for `style={texts.small}` or `style={[texts.small, styles.centred]}`.
 * What differs in one place only is said there: `[texts.small, { fontSize: 12 }]`.
 */
export const texts = themedStyles(() => ({
  /** The page's own title, where it is drawn in the page. */
  pageTitle: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24, lineHeight: 31 },
  /** Of a sheet, a dialog or a card that stands alone. */
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  /** Of a section. */
  heading: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 23 },

  /** What a row is about: a book's title, a member's name. */
  strong: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  /** What can be chosen or filled in, and the values of facts. */
  medium: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  /** What is read at length. */
  body: { color: Colors.text, fontFamily: Typography.sans, fontSize: 15, lineHeight: 22 },

  /** What explains: under a title, in an empty state, in a dialog. */
  muted: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  /** The lines below the first one of a row or a card. */
  small: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  /** Dates, counts and marginal notes. */
  fine: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 17 },
  /** Above a field or a group, in capitals. */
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

  /** A code to copy or to type: its letters and digits can be told apart. */
  code: {
    color: Colors.text,
    fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
    fontSize: 15,
    lineHeight: 22,
  },

  /** Words inside a text: they keep its size. */
  bold: { fontFamily: Typography.sansBold },
  accent: { color: Colors.gold, fontFamily: Typography.sansBold },
  italic: { fontStyle: 'italic' },
  /** Of a whole text, not of words in it. */
  centred: { textAlign: 'center' },
}));

/**
 * How things stand to one another, for `style={layout.row}`. What differs in one place only is said
 * there: `[layout.row, { gap: 12 }]`.
 */
export const layout = StyleSheet.create({
  /** Takes the room that the others leave. */
  fill: { flex: 1 },
  /** Wraps instead of pushing the others out of the row. */
  shrink: { flexShrink: 1 },
  /** An icon and its text, a title and what can be done. */
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  /** Side by side, all as high as the highest: buttons, figures. */
  columns: { flexDirection: 'row', gap: Spacing.sm },
  /** Chips and the like, on as many lines as they need. */
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
  /** One below the other. */
  stack: { gap: Spacing.sm },
  /** The lines beside a picture or an icon. */
  lines: { flex: 1, gap: 2 },
  /** In the middle of what is left of the page. */
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  /** Over all of the view that it stands in. */
  cover: { position: 'absolute', inset: 0 },
  /** Keeps its state while it is out of sight. */
  hidden: { display: 'none' },
  /** For an `Input` where a `gap` keeps the distance already. */
  field: { marginBottom: 0 },
  /** As large as a fingertip, with its icon in the middle. */
  tap: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});

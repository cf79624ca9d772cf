import { Children, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Spacing } from '../../theme/tokens';

interface Props {
  /** The page's side padding: the row scrolls through it, up to the screen's edges. */
  margin?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const SidewaysRow = ({ margin = Spacing.md, style, children }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    role="list"
    style={{ marginHorizontal: -margin }}
    contentContainerStyle={[styles.entries, { paddingHorizontal: margin }, style]}
  >
    {Children.map(children, (entry) => (
      <View role="listitem" style={styles.entry}>
        {entry}
      </View>
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  entries: { gap: 12 },
  // Stretches all entries to the same height.
  entry: { flexDirection: 'row' },
});

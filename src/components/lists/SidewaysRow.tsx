import { Children, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Spacing } from '../../theme/tokens';

interface Props {
  /** Between the screen's edge and the texts around the row. */
  margin?: number;
  /** Of what scrolls. */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A list that scrolls sideways, up to the screen's edges. It starts in line with the page's texts. */
export const SidewaysRow = ({ margin = Spacing.md, style, children }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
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
  // Entries of one row are as high as each other.
  entry: { flexDirection: 'row' },
});

/*
 * Shows the book's description in a frame of limited height, or nothing at all when it is missing
 * or blank.
 */
import { ScrollView, Text, View } from 'react-native';

import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { SectionTitle } from '../SectionTitle';

/** A long summary scrolls by itself, so that the rest of the page stays near. */
export function Summary({ description }: { description?: string | null }) {
  if (!description?.trim()) return null;
  return (
    <View style={styles.section}>
      <SectionTitle>Résumé</SectionTitle>
      <ScrollView nestedScrollEnabled style={styles.frame}>
        <Text maxFontSizeMultiplier={1.4} style={styles.text}>
          {description}
        </Text>
      </ScrollView>
    </View>
  );
}

/**
 * 200 points hold about nine lines of 22 at the normal text size. nestedScrollEnabled lets Android
 * scroll this frame inside a scrolling page.
 */
const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  frame: { maxHeight: 200 },
  text: { color: Colors.text, fontFamily: Typography.sans, fontSize: 14, lineHeight: 22 },
}));

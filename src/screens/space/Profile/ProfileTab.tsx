import { View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { ReadingMood } from './ReadingMood';

/** What others see of the member, and what the member changes of it. */
export function ProfileTab() {
  return (
    <View style={styles.tab}>
      <ReadingMood />
    </View>
  );
}

const styles = themedStyles(() => ({
  tab: { gap: Spacing.md },
}));

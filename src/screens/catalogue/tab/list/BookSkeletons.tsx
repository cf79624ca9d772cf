import { View } from 'react-native';

import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import { BookSkeletonCardGrid, BookSkeletonCardHorizontal } from '../cards/BookSkeletonCards';
import type { ViewMode } from '../filters/FilterRow';

/** The place of the books that are on their way. */
export function BookSkeletons({ viewMode }: { viewMode: ViewMode }) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Chargement du catalogue"
      style={styles.page}
    >
      {viewMode === 'grid' ? (
        [1, 2, 3].map((row) => (
          <View key={row} style={styles.row}>
            <BookSkeletonCardGrid />
            <BookSkeletonCardGrid />
          </View>
        ))
      ) : (
        <View style={styles.row}>
          {[1, 2, 3, 4].map((card) => (
            <BookSkeletonCardHorizontal key={card} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    gap: 12,
    overflow: 'hidden',
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  row: { flexDirection: 'row', gap: 12 },
}));

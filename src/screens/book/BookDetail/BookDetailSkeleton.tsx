import { ScrollView, View } from 'react-native';

import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

/** The page's own shape, so that nothing jumps when the title arrives. */
export const BookDetailSkeleton = () => (
  <ScrollView
    accessible
    accessibilityLabel="Chargement de la fiche livre"
    contentContainerStyle={styles.page}
  >
    <View style={styles.hero}>
      <SkeletonBlock width={100} height={136} borderRadius={12} />
      <SkeletonBlock width="70%" height={24} />
      <SkeletonBlock width="45%" height={14} />
      <SkeletonBlock width="55%" height={14} />
      <View style={styles.pills}>
        <SkeletonBlock width={92} height={22} borderRadius={6} />
        <SkeletonBlock width={70} height={22} borderRadius={6} />
      </View>
    </View>
    <View style={styles.block}>
      <SkeletonBlock height={48} borderRadius={12} />
      <SkeletonBlock height={48} borderRadius={12} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="40%" height={14} />
      <SkeletonBlock height={13} />
      <SkeletonBlock width="92%" height={13} />
      <SkeletonBlock width="78%" height={13} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="35%" height={14} />
      <SkeletonBlock height={60} borderRadius={12} />
    </View>
    <View style={styles.block}>
      <SkeletonBlock width="50%" height={14} />
      <SkeletonBlock height={80} borderRadius={12} />
    </View>
  </ScrollView>
);

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.lg, paddingTop: 0, paddingBottom: 40 },
  hero: { alignItems: 'center', gap: 10 },
  pills: { flexDirection: 'row', gap: Spacing.sm },
  block: { gap: 10 },
}));

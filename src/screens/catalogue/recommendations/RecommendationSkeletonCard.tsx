import { View } from 'react-native';

import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

export function RecommendationSkeletonCard() {
  return (
    <View style={styles.card}>
      <SkeletonBlock width={60} height={90} borderRadius={6} />
      <View style={styles.lines}>
        <SkeletonBlock width="80%" height={15} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width={70} height={14} borderRadius={7} />
        <SkeletonBlock width="70%" height={11} />
      </View>
      <SkeletonBlock width={20} height={20} borderRadius={10} />
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 110,
    marginBottom: 10,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  lines: { flex: 1, gap: 10 },
}));

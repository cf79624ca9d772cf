import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../theme/tokens';
import { SkeletonBlock } from './SkeletonBlock';

export function DefaultSkeletonCard() {
  return (
    <View style={styles.card}>
      <SkeletonBlock width={56} height={80} borderRadius={Radius.sm} />
      <View style={styles.lines}>
        <SkeletonBlock width="70%" />
        <SkeletonBlock width="45%" height={12} />
        <SkeletonBlock width="55%" height={12} />
        <View style={styles.pills}>
          <SkeletonBlock width={70} height={18} borderRadius={6} />
          <SkeletonBlock width={50} height={18} borderRadius={6} />
        </View>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  lines: { flex: 1, gap: 8 },
  pills: { flexDirection: 'row', gap: 6, marginTop: 4 },
}));

import { View } from 'react-native';

import { SkeletonBlock } from '../../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../../theme/tokens';

export function BookSkeletonCardHorizontal() {
  return (
    <View style={[styles.card, styles.narrow]}>
      <SkeletonBlock height={130} borderRadius={Radius.sm} />
      <View style={styles.texts}>
        <SkeletonBlock width="85%" height={12} />
        <SkeletonBlock width="60%" height={10} />
        <View style={styles.pills}>
          <SkeletonBlock width={48} height={14} borderRadius={6} />
          <SkeletonBlock width={36} height={14} borderRadius={6} />
        </View>
      </View>
    </View>
  );
}

export function BookSkeletonCardGrid() {
  return (
    <View style={[styles.card, styles.column]}>
      <SkeletonBlock height="auto" borderRadius={Radius.sm} style={styles.upright} />
      <View style={styles.texts}>
        <SkeletonBlock width="90%" height={12} />
        <SkeletonBlock width="60%" height={10} />
        <View style={styles.pills}>
          <SkeletonBlock width={48} height={12} />
          <SkeletonBlock width={32} height={12} />
        </View>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  narrow: { width: 160, height: 220 },
  column: { flex: 1, minHeight: 240 },
  upright: { aspectRatio: 0.75 },
  texts: { gap: 6, padding: Spacing.sm },
  pills: { flexDirection: 'row', gap: 6, marginTop: 6 },
}));

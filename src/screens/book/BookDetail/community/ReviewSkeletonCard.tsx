import { View } from 'react-native';

import { Card } from '../../../../components/lists/Card';
import { SkeletonBlock } from '../../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../../theme/tokens';

export function ReviewSkeletonCard() {
  return (
    <Card style={styles.card}>
      <View style={[styles.row, styles.apart]}>
        <SkeletonBlock width="55%" height={13} />
        <SkeletonBlock width={70} height={12} />
      </View>
      <SkeletonBlock width="92%" height={12} />
      <SkeletonBlock width="75%" height={12} />
      <View style={styles.row}>
        <SkeletonBlock width={12} height={12} borderRadius={6} />
        <SkeletonBlock width={60} height={11} />
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    marginBottom: 0,
    padding: 12,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  apart: { justifyContent: 'space-between' },
}));

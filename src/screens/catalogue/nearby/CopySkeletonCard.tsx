import { View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';

export function CopySkeletonCard() {
  return (
    <Card style={styles.card}>
      <SkeletonBlock width={56} height={80} borderRadius={Radius.sm} />
      <View style={styles.middle}>
        <SkeletonBlock width="80%" height={14} />
        <SkeletonBlock width="55%" height={12} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width="65%" height={11} />
        <SkeletonBlock width={70} height={16} borderRadius={Radius.sm} />
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { flexDirection: 'row', gap: 12, marginBottom: 10 },
  middle: { flex: 1, gap: 9, paddingVertical: 3 },
}));

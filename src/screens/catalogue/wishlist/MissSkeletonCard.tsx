import { View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../theme/themedStyles';

export function MissSkeletonCard() {
  return (
    <Card style={styles.card}>
      <SkeletonBlock width={60} height={90} borderRadius={6} />
      <View style={styles.texts}>
        <SkeletonBlock width="80%" height={15} />
        <SkeletonBlock width="40%" height={11} />
        <SkeletonBlock width="60%" height={11} />
      </View>
      <SkeletonBlock width={36} height={36} borderRadius={18} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { flexDirection: 'row', gap: 12, marginBottom: 0, padding: 12 },
  texts: { flex: 1, gap: 9, paddingVertical: 3 },
}));

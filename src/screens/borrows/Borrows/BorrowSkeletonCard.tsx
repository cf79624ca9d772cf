import { View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Radius } from '../../../theme/tokens';
import { themedStyles } from '../../../theme/themedStyles';

/** Holds the place of a book while the lists are loaded for the first time. */
export function BorrowSkeletonCard() {
  return (
    <View accessible accessibilityLabel="Chargement des emprunts">
      <Card style={styles.card}>
        <SkeletonBlock width={52} height={72} borderRadius={Radius.sm} />
        <View style={styles.lines}>
          <SkeletonBlock width="70%" height={16} />
          <SkeletonBlock width="45%" height={12} />
          <SkeletonBlock width="60%" height={11} />
          <SkeletonBlock width={92} height={20} borderRadius={6} />
        </View>
      </Card>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { flexDirection: 'row', gap: 12, marginBottom: 0 },
  lines: { flex: 1, gap: 8 },
}));

import { View } from 'react-native';

import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';

/**
 * Takes no props because it represents no particular relay; the sizes are fixed or relative to the
 * card, so change them along with the real card's layout.
 */
export function RelaySkeletonCard() {
  return (
    <Card style={styles.card}>
      <View style={styles.heading}>
        <SkeletonBlock width={44} height={44} borderRadius={22} />
        <View style={styles.lines}>
          <SkeletonBlock width="60%" height={15} />
          <SkeletonBlock width="38%" height={11} />
        </View>
        <SkeletonBlock width={64} height={22} borderRadius={6} />
      </View>
      <SkeletonBlock width="75%" height={12} />
      <SkeletonBlock width="45%" height={12} />
      <View style={styles.buttons}>
        <SkeletonBlock width={90} height={36} borderRadius={Radius.md} />
        <SkeletonBlock width={70} height={36} borderRadius={Radius.md} />
      </View>
    </Card>
  );
}

/**
 * The bottom margin is zero since the list's own gap already separates the cards.
 */
const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  buttons: { flexDirection: 'row', gap: 8 },
}));

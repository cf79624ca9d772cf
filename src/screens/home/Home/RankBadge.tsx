import { Text, View } from 'react-native';

import { useSpoken } from '../../../hooks/useSpoken';
import { a11yImg } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';

const PODIUM = ['#D4AF37', '#A8A8A8', '#CD7F32'];

export const RankBadge = ({ rank }: { rank: number }) => (
  <View
    {...useSpoken(a11yImg(`Rang ${rank}`))}
    style={[styles.badge, { backgroundColor: PODIUM[rank - 1] ?? Colors.textFaint }]}
  >
    <Text allowFontScaling={false} style={styles.number}>
      {rank}
    </Text>
  </View>
);

const styles = themedStyles(() => ({
  badge: {
    position: 'absolute',
    top: -6,
    right: -6,
    alignItems: 'center',
    justifyContent: 'center',
    width: 28,
    height: 28,
    borderWidth: 2,
    borderColor: Colors.bgCard,
    borderRadius: Radius.full,
  },
  number: { color: '#fff', fontFamily: Typography.sansBold, fontSize: 12 },
}));

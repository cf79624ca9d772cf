import { Text, View } from 'react-native';

import { Icon } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';
import type { BookFacts } from './bookFacts';

/** Whether the book can be borrowed, or why it has left the shelves. */
export function CardStatus({
  withdrawal,
  isAvailable,
  badge,
}: Pick<BookFacts, 'withdrawal' | 'isAvailable' | 'badge'>) {
  if (withdrawal) {
    return (
      <View style={[styles.badge, styles.withdrawn]}>
        <Icon name={withdrawal.icon} size={10} color={Colors.red} />
        <Text style={[styles.text, { color: Colors.red }]}>{withdrawal.text}</Text>
      </View>
    );
  }
  const color = isAvailable ? Colors.green : Colors.gold;
  return (
    <View style={[styles.badge, isAvailable ? styles.available : styles.borrowed]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text style={[styles.text, { color }]}>{badge}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: Radius.sm,
  },
  withdrawn: { borderColor: Colors.dangerBorder, backgroundColor: Colors.dangerBg },
  available: { borderColor: Colors.successBorder, backgroundColor: Colors.successBg },
  borrowed: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  dot: { width: 6, height: 6, borderRadius: 3 },
  text: { fontFamily: Typography.sansBold, fontSize: 11, lineHeight: 14 },
}));

import { Pressable, View } from 'react-native';

import { a11yTab, minHitSlop, minTapStyle } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

interface Props {
  count: number;
  current: number;
  onOpen: (page: number) => void;
}

/** Which page of the slides is open, and a way to the others. */
export function PageDots({ count, current, onOpen }: Props) {
  return (
    <View
      accessibilityRole="tablist"
      accessibilityLabel={`Présentation, étape ${current + 1} sur ${count}`}
      style={styles.row}
    >
      {Array.from({ length: count }, (_, page) => (
        <Pressable
          key={page}
          onPress={() => onOpen(page)}
          hitSlop={minHitSlop}
          style={minTapStyle()}
          {...a11yTab(`Aller à l'étape ${page + 1}`, page === current)}
        >
          <View style={[styles.dot, page === current && styles.current]} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', justifyContent: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.borderFaint },
  current: { width: 24, backgroundColor: Colors.gold },
}));

import { View } from 'react-native';

import { a11yHidden } from '../../platform/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { Icon } from '../icons/Icon';

const FIVE = [1, 2, 3, 4, 5];

interface Props {
  rating?: number | null;
  size?: number;
}

/** Hidden from screen readers: a text beside it must give the rating. */
export const Stars = ({ rating, size = 13 }: Props) => (
  <View {...a11yHidden} style={styles.row}>
    {FIVE.map((star) => {
      const color = star <= (rating ?? 0) ? Colors.gold : Colors.textFaint;
      return (
        <Icon
          key={star}
          name="star"
          size={size}
          color={color}
          fill={color === Colors.gold ? color : 'none'}
        />
      );
    })}
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 1 },
}));

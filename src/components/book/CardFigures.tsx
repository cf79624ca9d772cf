import { Text, View } from 'react-native';

import { Icon } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';

interface Props {
  rating: number;
  reviews: number;
  wishes: number;
}

export function CardFigures({ rating, reviews, wishes }: Props) {
  return (
    <View style={styles.row}>
      {rating > 0 && (
        <View style={styles.figure}>
          <Icon name="star" size={11} color={Colors.gold} />
          <Text style={[styles.text, { color: Colors.gold }]}>{rating.toFixed(1)}</Text>
        </View>
      )}
      <View style={[styles.figure, reviews === 0 && styles.none]}>
        <Icon name="edit-3" size={11} color={Colors.textMuted} />
        <Text style={styles.text}>{`${reviews} ${reviews > 1 ? 'revues' : 'revue'}`}</Text>
      </View>
      <View style={styles.figure}>
        <Icon name="heart" size={11} color={Colors.danger} />
        <Text style={[styles.text, wishes === 0 && styles.none]}>{wishes}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    // At the foot of the card's texts, however few they are.
    marginTop: 'auto',
  },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  none: { opacity: 0.5 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 11, lineHeight: 15 },
}));

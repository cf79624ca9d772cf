import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yHidden } from '../../../utils/a11y';
import { counted } from '../../../utils/counted';

const MOST_STARS = 20;

/** A star for each review that the member has published. */
export function ReviewStars({ reviews }: { reviews: number }) {
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        <Icon name="mci:medal" size={18} />
        <Text style={texts.accent}>Récompenses</Text>
      </View>
      <View {...a11yHidden} style={styles.stars}>
        {Array.from({ length: Math.min(reviews, MOST_STARS) }, (_, place) => (
          <Icon key={place} name="star" size={18} fill={Colors.gold} />
        ))}
        {reviews > MOST_STARS && <Text style={texts.accent}>{`+${reviews - MOST_STARS}`}</Text>}
      </View>
      <Text style={[texts.small, styles.hint]}>{counted(reviews, 'revue publiée')}</Text>
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  stars: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
  hint: { fontStyle: 'italic', textAlign: 'center' },
}));

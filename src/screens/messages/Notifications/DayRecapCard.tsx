import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Radius, Typography } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

/** What the day has brought, in a few counts. */
export function DayRecapCard({ parts }: { parts: string[] }) {
  const recap = parts.join(' · ');
  return (
    <View {...a11yHdr(2)} accessibilityLabel={`Aujourd'hui : ${recap}`} style={styles.card}>
      <View style={styles.title}>
        <Icon name="sun" size={16} color={Colors.gold} />
        <Text style={[texts.label, styles.name]}>Récap du jour</Text>
      </View>
      <Text style={texts.medium}>{recap}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 6,
    padding: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().gold,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { color: Colors.gold, fontFamily: Typography.sansBold },
}));

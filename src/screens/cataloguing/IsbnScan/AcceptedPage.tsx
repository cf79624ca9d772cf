import { Text, View } from 'react-native';

import { a11yHdr, a11yLive } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

export function AcceptedPage() {
  return (
    <View {...a11yLive('assertive')} accessible={false} style={styles.page}>
      <Icon name="check-circle" size={88} color={Colors.success} />
      <Text {...a11yHdr()} style={styles.title}>
        ISBN scanné !
      </Text>
      <Text style={styles.text}>Recherche en cours…</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
    backgroundColor: Colors.bg,
  },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 24, textAlign: 'center' },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 15 },
}));

import type { QrPayload } from '../../../api/qr';
import { Card } from '../../../components/lists/Card';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { IconLine } from '../shared/IconLine';

/** Books that go together from one relay point to another. */
export function BatchFacts({ fromDepot, toDepot, itemCount }: QrPayload) {
  const count = itemCount ?? 0;
  return (
    <Card style={styles.card}>
      <IconLine icon="map-pin" text={fromDepot} />
      <IconLine icon="flag" text={toDepot} />
      <IconLine icon="package" text={`${count} livre${count > 1 ? 's' : ''}`} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { alignSelf: 'stretch', gap: Spacing.sm, marginBottom: 0 },
}));

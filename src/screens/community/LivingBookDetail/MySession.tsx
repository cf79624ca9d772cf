import { useState } from 'react';
import { Text, View } from 'react-native';

import type { LivingBookSession } from '../../../api/livingBooks';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { IconLine } from '../../../components/texts/IconLine';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { formatDateTime } from '../../../utils/dates';
import { meetingOf } from '../shared/livingBookTexts';
import { SessionStatusBadge } from '../shared/SessionStatusBadge';
import { QrModal } from './QrModal';

export function MySession({ session }: { session: LivingBookSession }) {
  const { status, scheduled_at: time, meeting_type: type, qr_token: token } = session;
  const { icon, label = type, where } = meetingOf(session);
  const [isTokenShown, setTokenShown] = useState(false);
  const hasToken = status === 'confirmed' && !!token;
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Icon name="book-open" size={18} />
        <Text {...a11yHdr(2)} style={[texts.heading, styles.title]}>
          Ma session
        </Text>
        <SessionStatusBadge status={status} />
      </View>
      <IconLine icon="calendar" text={formatDateTime(time) || 'Date à confirmer'} />
      {type && <IconLine icon={icon} text={`${label}${where}`} />}
      {hasToken && (
        <Button
          icon="scan-line"
          label="Voir mon jeton"
          accessibilityLabel="Afficher mon jeton QR de session"
          onPress={() => setTokenShown(true)}
        />
      )}
      <QrModal
        visible={isTokenShown && hasToken}
        token={token}
        status={status}
        onClose={() => setTokenShown(false)}
      />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 10,
    borderColor: Colors.goldBorder,
    backgroundColor: Colors.goldCard,
  },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  title: { flexGrow: 1, color: Colors.gold },
}));

import { useState } from 'react';
import { Text } from 'react-native';

import { useAuth } from '../../app/AuthProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';
import { formatDate } from '../../utils/dates';
import { Section } from './shared/Section';
import { StatusPage } from './shared/StatusPage';
import { SupportBanner } from './shared/SupportBanner';

/** The only page of a suspended account. */
export function SuspendedScreen() {
  const { user } = useAuth();
  const [openedAt] = useState(() => Date.now());
  const { suspension_reason: reason, suspended_until: until } = user ?? {};
  const isPassed = !!until && new Date(until).getTime() < openedAt;
  const endDate = isPassed ? '' : formatDate(until, { weekday: undefined, day: '2-digit' });
  return (
    <StatusPage
      icon="alert-triangle"
      tone="danger"
      title="Compte suspendu"
      summary="ACCÈS TEMPORAIREMENT SUSPENDU"
    >
      {reason ? <Section label="Motif de la suspension">{reason}</Section> : null}
      {endDate ? (
        <Section label="Fin de suspension">
          <Text style={styles.date}>{endDate}</Text>
        </Section>
      ) : null}
      <SupportBanner
        icon="info"
        tone="danger"
        text={
          endDate
            ? 'Votre accès sera automatiquement rétabli à la date indiquée. Pour toute question, contactez un administrateur.'
            : 'Contactez un administrateur pour réactiver votre compte.'
        }
        accessibilityLabel="Contacter un administrateur via WhatsApp"
        isLink
        otherWay="via votre application de messagerie habituelle"
      />
    </StatusPage>
  );
}

const styles = themedStyles(() => ({
  date: { fontFamily: Typography.sansBold, color: Colors.gold },
}));

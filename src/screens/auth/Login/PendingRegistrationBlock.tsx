import { useState } from 'react';
import { Text, View } from 'react-native';

import type { PendingRegistration } from '../../../app/pendingRegistration';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { MG_TZ } from '../../../utils/dates';
import { useAdminReminder } from '../shared/useAdminReminder';

const HOUR = 3600000;
const REMINDER_AFTER = 24;

/** Says that a registration made on this phone awaits approval, and lets it be recalled after a day. */
export function PendingRegistrationBlock({ registration }: { registration: PendingRegistration }) {
  const { userId, registeredAt } = registration;
  const [openedAt] = useState(() => Date.now());
  const date = new Date(registeredAt ?? openedAt).toLocaleDateString('fr-FR', { timeZone: MG_TZ });
  return (
    <View style={styles.block}>
      <InfoBanner
        variant="info"
        message={`Votre inscription du ${date} est en cours de validation. Vous recevrez une réponse sous 24-48h.`}
      />
      <ReminderLine userId={userId} hours={(openedAt - (registeredAt ?? 0)) / HOUR} />
    </View>
  );
}

function ReminderLine({ userId, hours }: { userId?: number; hours: number }) {
  const { isSending, isSent, send } = useAdminReminder(userId);
  if (isSent) {
    return (
      <Text style={[styles.line, styles.sent]}>
        {"Relance envoyée — l'administrateur vous répondra bientôt."}
      </Text>
    );
  }
  if (hours < REMINDER_AFTER) {
    const left = Math.max(0, Math.ceil(REMINDER_AFTER - hours));
    return <Text style={styles.line}>{`Bouton de relance disponible dans ${left}h.`}</Text>;
  }
  return (
    <PageButton
      look="outline"
      icon={isSending ? 'loader' : 'send'}
      label={isSending ? 'Envoi…' : "Relancer l'administrateur"}
      accessibilityLabel={isSending ? "Relance en cours d'envoi" : "Relancer l'administrateur"}
      disabled={isSending}
      onPress={send}
    />
  );
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  line: {
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
    color: Colors.textMuted,
  },
  sent: { fontStyle: 'italic' },
}));

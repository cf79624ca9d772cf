import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import type { PendingRegistration } from '../../app/pendingRegistration';
import { InfoBanner } from '../../components/InfoBanner';
import { Icon } from '../../feedback/Icon';
import { a11yBtn, minHitSlop } from '../../feedback/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { MG_TZ } from '../../utils/dates';
import { useAdminReminder } from './useAdminReminder';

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
    <Pressable
      onPress={send}
      disabled={isSending}
      hitSlop={minHitSlop}
      style={[styles.button, isSending && styles.busy]}
      {...a11yBtn(isSending ? "Relance en cours d'envoi" : "Relancer l'administrateur", {
        disabled: isSending,
      })}
    >
      <Icon name={isSending ? 'loader' : 'send'} size={16} />
      <Text style={styles.buttonText}>
        {isSending ? 'Envoi…' : "Relancer l'administrateur"}
      </Text>
    </Pressable>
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
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
  },
  busy: { opacity: 0.6 },
  buttonText: { fontFamily: Typography.sansMedium, fontSize: 14, color: Colors.gold },
}));

import { Text } from 'react-native';

import { InfoBanner } from '../../../components/notices/InfoBanner';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { useAdminReminder } from './useAdminReminder';

interface Props {
  userId: number;
  /** Hours until a reminder is allowed. */
  wait: number;
}

/** Lets a member remind the administrators of a registration that has waited for a day. */
export function ReminderArea({ userId, wait }: Props) {
  const { isSending, isSent, send } = useAdminReminder(
    userId,
    "Erreur lors de l'envoi. Réessayez.",
  );
  if (isSent) {
    return (
      <Text style={styles.sent}>
        {"Relance envoyée — l'administrateur vous répondra bientôt."}
      </Text>
    );
  }
  if (wait > 0) {
    return (
      <>
        <InfoBanner
          message={
            <>
              <Text style={styles.strong}>Validation en cours</Text>
              {`\nVous pourrez relancer l'administrateur dans environ ${wait}h si aucune réponse n'a été reçue.`}
            </>
          }
        />
        <PageButton
          label={`Relance disponible dans ${wait}h`}
          accessibilityLabel={`Bouton désactivé. Relance disponible dans environ ${wait} heures.`}
          disabled
          style={styles.blocked}
        />
      </>
    );
  }
  return (
    <PageButton
      label="Relancer l'administrateur"
      busyLabel="Envoi en cours…"
      accessibilityLabel={
        isSending ? 'Envoi en cours…' : "Relancer l'administrateur pour valider mon compte"
      }
      loading={isSending}
      onPress={send}
      style={isSending && styles.blocked}
    />
  );
}

const styles = themedStyles(() => ({
  strong: { fontFamily: Typography.sansBold },
  blocked: { opacity: 0.5 },
  sent: {
    fontFamily: Typography.sans,
    fontSize: 14,
    fontStyle: 'italic',
    lineHeight: 20,
    textAlign: 'center',
    color: Colors.textMuted,
  },
}));

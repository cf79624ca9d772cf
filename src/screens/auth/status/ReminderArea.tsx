import { Text, View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { AccentButton } from '../AccentButton';
import { useAdminReminder } from '../useAdminReminder';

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
      <View style={styles.area}>
        <View accessible accessibilityRole="alert" style={styles.notice}>
          <Text style={styles.title}>Validation en cours</Text>
          <Text style={styles.text}>
            {`Vous pourrez relancer l'administrateur dans environ ${wait}h si aucune réponse n'a été reçue.`}
          </Text>
        </View>
        <AccentButton
          label={`Relance disponible dans ${wait}h`}
          accessibilityLabel={`Bouton désactivé. Relance disponible dans environ ${wait} heures.`}
          disabled
        />
      </View>
    );
  }
  return (
    <AccentButton
      label={isSending ? 'Envoi en cours…' : "Relancer l'administrateur"}
      accessibilityLabel={
        isSending ? 'Envoi en cours…' : "Relancer l'administrateur pour valider mon compte"
      }
      isBusy={isSending}
      onPress={send}
    />
  );
}

const styles = themedStyles(() => ({
  area: { gap: Spacing.md },
  notice: {
    gap: Spacing.xs,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.infoBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.infoBg,
  },
  title: { fontFamily: Typography.sansBold, fontSize: 14, color: Colors.info },
  text: { fontFamily: Typography.sans, fontSize: 13, lineHeight: 19, color: Colors.info },
  sent: {
    fontFamily: Typography.sans,
    fontSize: 14,
    fontStyle: 'italic',
    lineHeight: 20,
    textAlign: 'center',
    color: Colors.textMuted,
  },
}));

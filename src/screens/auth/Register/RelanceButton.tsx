import { useState } from 'react';
import { Text, View } from 'react-native';

import { InfoBanner } from '../../../components/notices/InfoBanner';
import { PageButton } from '../../../components/buttons/PageButton';
import { useForeground } from '../../../hooks/useForeground';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { registrationWait } from '../shared/registrationWait';
import { useAdminReminder } from '../shared/useAdminReminder';

interface Props {
  userId?: number;
  registeredAt?: number;
}

/** Reminds the administrator of a new registration, a day after it at the earliest. */
export function RelanceButton({ userId, registeredAt }: Props) {
  const { isSending, isSent, send } = useAdminReminder(
    userId,
    "Erreur lors de l'envoi. Réessayez.",
  );
  const [now, setNow] = useState(() => Date.now());
  useForeground(() => setNow(Date.now()));

  if (isSent) {
    return (
      <Text
        style={styles.sent}
        accessibilityLabel="Relance déjà envoyée. L'administrateur vous répondra bientôt."
      >
        {"Relance déjà envoyée — l'admin vous répondra bientôt."}
      </Text>
    );
  }

  const { untilReminder: wait } = registrationWait(registeredAt, now);
  const [label, spokenLabel] = buttonTexts(wait, isSending);
  return (
    <View style={styles.area}>
      {wait > 0 && (
        <InfoBanner
          icon="clock"
          message={
            <>
              <Text style={styles.strong}>Validation en cours</Text>
              {`\nVotre compte est en attente de validation par un administrateur (délai 24-48h). Vous pourrez relancer l'admin dans environ ${wait}h.`}
            </>
          }
          accessibilityLabel={`Validation en cours. Compte à rebours : environ ${wait} heures restantes avant de pouvoir relancer l'administrateur.`}
        />
      )}
      <PageButton
        look="outline"
        icon={wait > 0 ? 'clock' : 'send'}
        label={label}
        accessibilityLabel={spokenLabel}
        disabled={isSending || wait > 0}
        onPress={send}
      />
    </View>
  );
}

function buttonTexts(wait: number, isSending: boolean): [label: string, spokenLabel: string] {
  if (isSending) return ['Envoi en cours…', 'Envoi en cours…'];
  if (wait > 0) {
    return [
      `Relance disponible dans ${wait}h`,
      `Bouton désactivé. Vous pourrez relancer l'administrateur dans environ ${wait} heures.`,
    ];
  }
  return ["Relancer l'administrateur", "Relancer l'administrateur pour valider mon compte"];
}

const styles = themedStyles(() => ({
  area: { gap: Spacing.md },
  strong: { fontFamily: Typography.sansBold },
  sent: {
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    fontStyle: 'italic',
    textAlign: 'center',
    color: Colors.textMuted,
  },
}));

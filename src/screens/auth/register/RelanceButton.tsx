/*
 * Offers a newcomer a button to remind the administrator, and explains the wait while it is still
 * too early. Sending and its outcome live in useAdminReminder, while registrationWait turns the
 * time of registration into the hours left. Once the reminder is sent, a line of text replaces
 * both the notice and the button. Until then one number, the wait, drives the notice, the icon,
 * the texts and whether the button can be pressed.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { Icon } from '../../../feedback/Icon';
import { a11yBtn, minHitSlop } from '../../../feedback/a11y';
import { useForeground } from '../../../hooks/useForeground';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { registrationWait } from '../status/registrationWait';
import { useAdminReminder } from '../useAdminReminder';
import { Notice } from './Notice';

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
  // The time is kept in state, so the hours left stay the same from one render to the next until
  // setNow runs.
  const [now, setNow] = useState(() => Date.now());
  // Takes the time again through useForeground, for a page that was left open while the hours went
  // by.
  useForeground(() => setNow(Date.now()));

  // Comes before the wait is looked at, so a sent reminder hides the countdown too.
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
  // Blocks a second press during sending as well as a press that comes too early. The notice
  // depends on the wait alone, so it does not appear because of sending.
  const isBlocked = isSending || wait > 0;
  const [label, spokenLabel] = buttonTexts(wait, isSending);
  return (
    <View style={styles.area}>
      {wait > 0 && (
        <Notice
          icon="clock"
          alert={`Validation en cours. Compte à rebours : environ ${wait} heures restantes avant de pouvoir relancer l'administrateur.`}
        >
          <Text style={styles.strong}>Validation en cours</Text>
          {`\nVotre compte est en attente de validation par un administrateur (délai 24-48h). Vous pourrez relancer l'admin dans environ ${wait}h.`}
        </Notice>
      )}
      <Pressable
        onPress={send}
        disabled={isBlocked}
        hitSlop={minHitSlop}
        style={({ pressed }) => [
          styles.button,
          pressed && styles.pressed,
          isBlocked && styles.blocked,
        ]}
        {...a11yBtn(spokenLabel, { disabled: isBlocked })}
      >
        <Icon name={wait > 0 ? 'clock' : 'send'} size={16} />
        <Text style={styles.buttonText}>{label}</Text>
      </Pressable>
    </View>
  );
}

/**
 * Gives the text shown and the one spoken. Sending comes first, then the wait: with a wait of 5
 * and nothing being sent, the label is "Relance disponible dans 5h". At 0 the button invites to
 * send.
 */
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

/**
 * The label may shrink and wrap next to the icon, and the button grows from its minimum of 48.
 */
const styles = themedStyles(() => ({
  area: { gap: Spacing.md },
  strong: { fontFamily: Typography.sansBold },
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
  },
  pressed: { opacity: 0.7 },
  blocked: { opacity: 0.5 },
  buttonText: {
    flexShrink: 1,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    textAlign: 'center',
    color: Colors.gold,
  },
  sent: {
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
    fontStyle: 'italic',
    textAlign: 'center',
    color: Colors.textMuted,
  },
}));

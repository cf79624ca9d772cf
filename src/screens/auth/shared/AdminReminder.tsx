/*
 * Shows one of three things: a confirmation once the reminder is sent, the caller's note while
 * hours remain to wait, or else the button that sends it. The caller works out the hours and
 * nothing here counts them down. What is not named in the props goes on to Button.
 */
import { useState, type ReactNode } from 'react';
import { Text } from 'react-native';

import { auth } from '../../../api/auth';
import { apiErrorMessage } from '../../../api/client/errors';
import { Button, type ButtonProps } from '../../../components/buttons/Button';
import { useSend } from '../../../hooks/useSend';
import { a11yText } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';

interface Props extends Pick<ButtonProps, 'look' | 'icon' | 'busyLabel' | 'accessibilityLabel'> {
  userId?: number;
  hoursToWait: number;
  waitNote: ReactNode;
  busyAccessibilityLabel?: string;
  /** Told when no answer came, in place of the error's own text. */
  failure?: string;
  sentText?: string;
  sentAccessibilityLabel?: string;
}

/** Lets a member remind the administrators of their registration, once while the page is open. */
export function AdminReminder({
  userId,
  hoursToWait,
  waitNote,
  busyLabel = 'Envoi en cours…',
  accessibilityLabel = "Relancer l'administrateur",
  busyAccessibilityLabel = busyLabel,
  failure,
  sentText = "Relance envoyée — l'administrateur vous répondra bientôt.",
  sentAccessibilityLabel = sentText,
  ...look
}: Props) {
  const { send, isBusy } = useSend();
  // Kept in this component alone: mounting it again brings the button back.
  const [isSent, setSent] = useState(false);

  const remind = async () => {
    // Without a user id a press sends nothing and shows nothing.
    if (!userId) return;
    const answer = await send(() => auth.remindAdmin(userId), {
      done: "Relance envoyée à l'administrateur.",
      refusal: "Erreur lors de l'envoi. Réessayez.",
      failure: (error) => failure ?? apiErrorMessage(error),
    });
    // Without an answer the button stays, so the member can try again.
    if (answer) setSent(true);
  };

  // Tested before the wait, so the confirmation stays even if hoursToWait is above 0.
  if (isSent) {
    return (
      <Text
        {...a11yText(sentAccessibilityLabel)}
        style={[texts.small, texts.italic, texts.centred]}
      >
        {sentText}
      </Text>
    );
  }
  if (hoursToWait > 0) return waitNote;
  return (
    <Button
      {...look}
      label="Relancer l'administrateur"
      busyLabel={busyLabel}
      accessibilityLabel={isBusy() ? busyAccessibilityLabel : accessibilityLabel}
      loading={isBusy()}
      onPress={remind}
    />
  );
}

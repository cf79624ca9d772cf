import { useState } from 'react';

import { auth } from '../../../api/auth';
import { apiErrorMessage } from '../../../api/errors';
import { useToast } from '../../../feedback/ToastProvider';

/** Reminds the administrator of a registration that waits; once for each visit of a screen. */
export function useAdminReminder(userId: number | undefined, failureText?: string) {
  const { showToast } = useToast();
  const [isSending, setSending] = useState(false);
  const [isSent, setSent] = useState(false);

  const send = async () => {
    if (isSent || isSending || !userId) return;
    setSending(true);
    try {
      const { success, message } = await auth.remindAdmin(userId);
      if (success) {
        setSent(true);
        showToast("Relance envoyée à l'administrateur.", 'success');
      } else {
        showToast(message || "Erreur lors de l'envoi. Réessayez.", 'error');
      }
    } catch (error) {
      showToast(failureText ?? apiErrorMessage(error), 'error');
    }
    setSending(false);
  };

  return { isSending, isSent, send };
}

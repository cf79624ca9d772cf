import { useRef, useState } from 'react';

import { auth } from '../../../api/auth';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage, failureOf } from '../../../api/client/errors';
import { useToast } from '../../../feedback/useToast';
import { failureText } from '../../../hooks/useSend';
import { readClipboard } from '../../../platform/device/clipboard';
import { haptic } from '../../../utils/haptic';
import { cellsOf, CODE_LENGTH } from '../shared/codeCells';
import { codeFromText } from './codeFromText';
import { readPendingCode, savePendingCode } from './pendingCode';

interface Options {
  userId: number | undefined;
  phone: string;
  onVerified: (userId: number) => void;
}

export type CodeStepState = ReturnType<typeof useCodeStep>;

/** A late answer must not replace a newer registration, made with another number. */
async function keepUnlessNewer(userId: number, phone: string, isSms: boolean): Promise<void> {
  const kept = await readPendingCode();
  if (!kept || kept.userId === userId) await savePendingCode(userId, phone, isSms);
}

/**
 * Belongs to the page, not to the code's step: a code may still be checked after the member has gone back to
 * the form.
 */
export function useCodeStep({ userId, phone, onVerified }: Options) {
  const { showToast } = useToast();
  const [cells, setCells] = useState(() => cellsOf(''));
  const [isChecking, setChecking] = useState(false);
  const [isResending, setResending] = useState(false);
  const [sentAt, setSentAt] = useState(0);
  /** False when the code could not be sent by SMS. */
  const [isSms, setSms] = useState(true);
  const codeInFlight = useRef('');
  const lastCopied = useRef('');
  /** The code whose answer was lost. If the service has accepted it, a second try is refused. */
  const unansweredCode = useRef('');

  const check = async (filledIn?: string) => {
    const code = filledIn ?? cells.join('');
    if (!userId || code.length < CODE_LENGTH) return;
    codeInFlight.current = code;
    setChecking(true);
    void haptic('medium');
    const outcome = await outcomeOf(auth.verifyPhone(userId, code));
    const isAccepted = isDone(outcome);
    /** The first answer was lost, and the same code was refused after that. */
    const isRefusedAgain = failureOf(outcome) === 'unknown';
    // The status is asked only after a lost answer: it may say "pending_admin" before the number is confirmed.
    const mayHaveCounted = isRefusedAgain || unansweredCode.current === code;
    if (outcome instanceof Error) unansweredCode.current = code;
    const isRight = isAccepted || (mayHaveCounted && (await auth.isPhoneVerified(userId)));
    // Another code is being checked by now: the refusal of this one no longer matters.
    if (!isRight && codeInFlight.current !== code) return;
    codeInFlight.current = '';
    setChecking(false);
    if (isRight) {
      onVerified(userId);
    } else {
      void haptic('error');
      const isUnanswered = outcome instanceof Error && !isRefusedAgain;
      showToast(isUnanswered ? apiErrorMessage(outcome) : 'Code incorrect ou expiré', 'error');
    }
  };

  const checkWhole = (code: string) => {
    void haptic('light');
    return check(code);
  };

  const resend = async () => {
    if (!userId) return;
    setResending(true);
    const answer = await outcomeOf(auth.resendVerification(userId));
    setResending(false);
    if (!isDone(answer)) {
      const refusal = 'Erreur lors du renvoi. Réessayez.';
      showToast(answer instanceof Error ? failureText(answer, () => refusal) : refusal, 'error');
      return;
    }
    setSentAt(Date.now());
    const isSentBySms = answer.data?.smsSent !== false;
    void keepUnlessNewer(userId, phone, isSentBySms);
    setSms(isSentBySms);
    if (isSentBySms) {
      showToast('SMS renvoyé !', 'success');
    } else {
      showToast(
        'Code renvoyé par le canal de secours. Si vous ne recevez rien, contactez le support.',
        'info',
      );
    }
  };

  /** Fills in a code that the member has copied from the SMS. Each copied text counts once. */
  const lookAtClipboard = async () => {
    if (codeInFlight.current) return;
    const text = await readClipboard().catch(() => '');
    if (!text || text === lastCopied.current || codeInFlight.current) return;
    lastCopied.current = text;
    const found = codeFromText(text);
    if (!found) return;
    setCells(cellsOf(found.code));
    if (found.isSure) await checkWhole(found.code);
    else showToast('Code détecté — vérifiez-le puis confirmez.', 'info');
  };

  const awaitNewCode = (isSentBySms: boolean) => {
    setSms(isSentBySms);
    setCells(cellsOf(''));
    setSentAt(Date.now());
    void haptic('success');
    void haptic('select');
  };

  const awaitEarlierCode = (isSentBySms = true) => {
    setSms(isSentBySms);
    setSentAt(Date.now());
  };

  return {
    phone,
    cells,
    setCells,
    isChecking,
    isResending,
    isSms,
    sentAt,
    check,
    checkWhole,
    resend,
    lookAtClipboard,
    awaitNewCode,
    awaitEarlierCode,
  };
}

import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { outcomeOf, within } from '../../../api/client/attempt';
import { isRefusedAgain } from '../../../api/client/changing';
import { apiErrorMessage, failureOf, UnknownOutcomeError } from '../../../api/client/errors';
import { LONG_TOAST } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { counted } from '../../../utils/counted';
import { haptic } from '../../../utils/haptic';
import { codeIn } from './normalizeQrData';
import type { ScanMode, Subject } from './qrModes';

/** In milliseconds. The scan itself is confirmed: nobody waits long for the rest. */
const LONGEST_CHECK = 5000;

type Scan = Awaited<ReturnType<ScanMode['validate']>>;

export interface Outcome {
  /**
   * - `lost`: the answer was lost, and the service may have accepted the code;
   * - `doubtful`: it refuses a code whose first answer was lost. Codes work once, so the first try may have counted;
   * - `other`: the code was good, but for another book or batch than the one that the page was opened for.
   */
  kind: 'accepted' | 'refused' | 'lost' | 'doubtful' | 'other';
  message?: string;
  transferred: number;
}

const SPOKEN: Record<Outcome['kind'], string> = {
  accepted: 'Scan confirmé',
  refused: 'Échec du scan',
  lost: 'Pas de réponse',
  doubtful: 'Code refusé',
  other: 'Autre code confirmé',
};

/** Shown below the service's message. */
export const noteOn = ({ kind }: Outcome) =>
  ({
    doubtful: 'Votre premier essai a peut-être compté : vérifiez avant de demander un autre code.',
    other: "Ce code n'était pas celui du livre ou du lot choisi, qui attend encore le sien.",
  })[kind as string] ?? '';

export const spokenOutcome = (outcome: Outcome) => {
  const { kind, message = '', transferred } = outcome;
  const count = transferred > 0 ? `${counted(transferred, 'livre transféré')}.` : '';
  return [`${SPOKEN[kind]}.`, message, count, noteOn(outcome)].filter(Boolean).join(' ');
};

function failedOutcome(error: Error): Outcome {
  const failure = failureOf(error);
  // Only an unreadable code is called invalid: when the answer is missing, the code may be good.
  const message = failure === 'unsent' ? 'QR code invalide ou illisible.' : apiErrorMessage(error);
  return { kind: failure === 'unknown' ? 'lost' : 'refused', message, transferred: 0 };
}

function outcomeOfScan(answer: Scan | Error): Outcome {
  // The second try did not reach the service: the first one may still have counted.
  if (answer instanceof Error)
    return failedOutcome(isRefusedAgain(answer) ? new UnknownOutcomeError() : answer);
  const { success, message, data } = answer;
  const refusal = isRefusedAgain(answer) ? 'doubtful' : 'refused';
  return { kind: success ? 'accepted' : refusal, message, transferred: data?.transferred ?? 0 };
}

export function useCodeScan({ validate, isFor }: ScanMode, subject: Subject) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const [isValidating, run] = useBusy();
  const [isScanned, setScanned] = useState(false);
  // The camera reads the same code again before React has drawn the new state: a ref knows at once.
  const scanned = useRef(false);

  const markScanned = (isTaken: boolean) => {
    scanned.current = isTaken;
    setScanned(isTaken);
  };

  const validateToken = async (text: string) => {
    const reached = outcomeOfScan(
      await outcomeOf(validate(codeIn(text).token, subject.borrowUuid)),
    );
    const isDone = reached.kind === 'accepted';
    if (isDone && (await within(LONGEST_CHECK, async () => isFor?.(subject))) === false)
      reached.kind = 'other';
    void haptic(isDone ? 'success' : 'error');
    setOutcome(reached);
    // A member who has left the page learns the outcome too.
    if (!navigation.isFocused())
      showToast(spokenOutcome(reached), isDone ? 'success' : 'warning', LONG_TOAST);
  };

  const submit = (text: string) => {
    markScanned(true);
    const code = text.trim();
    if (code) void run(() => validateToken(code));
  };

  return {
    outcome,
    isValidating,
    /** An empty code was read: the camera waits for `scanAgain`. */
    isStuck: isScanned && !isValidating && !outcome,
    submit,
    handleScan: (text: string) => {
      if (!scanned.current) submit(text);
    },
    scanAgain: () => {
      markScanned(false);
      setOutcome(null);
    },
  };
}

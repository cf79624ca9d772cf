import { useRef, useState } from 'react';

import { outcomeOf } from '../../../api/client/attempt';
import { isRefusedAgain } from '../../../api/client/changing';
import { apiErrorMessage, failureOf, type Failure } from '../../../api/client/errors';
import { useBusy } from '../../../hooks/useBusy';
import { haptic } from '../../../utils/haptic';
import { codeIn } from './normalizeQrData';
import type { ScanMode } from './qrModes';

type Scan = Awaited<ReturnType<ScanMode['validate']>>;

export interface Outcome {
  /**
   * - `lost`: the answer was lost, and the service may have accepted the code;
   * - `likely`: it refuses a code whose first answer was lost. Codes work once.
   */
  kind: 'accepted' | 'refused' | 'lost' | 'likely';
  message?: string;
  transferred: number;
}

/** Without an answer the code may be good: two people at a hand-over must not take it for a bad one. */
const UNANSWERED: Failure[] = ['cut', 'unknown', 'busy'];

function failedOutcome(error: Error): Outcome {
  const failure = failureOf(error);
  const message = UNANSWERED.includes(failure)
    ? apiErrorMessage(error)
    : 'QR code invalide ou illisible.';
  return { kind: failure === 'unknown' ? 'lost' : 'refused', message, transferred: 0 };
}

function outcomeOfScan(answer: Scan | Error): Outcome {
  if (isRefusedAgain(answer)) {
    const message =
      "Ce code a sans doute été accepté la première fois. Vérifiez avant d'en demander un autre.";
    return { kind: 'likely', message, transferred: 0 };
  }
  if (answer instanceof Error) return failedOutcome(answer);
  const { success, message, data } = answer;
  return {
    kind: success ? 'accepted' : 'refused',
    message,
    transferred: data?.transferred ?? 0,
  };
}

export function useCodeScan(validate: ScanMode['validate'], borrow?: string) {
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
    const reached = outcomeOfScan(await outcomeOf(validate(codeIn(text).token, borrow)));
    void haptic(reached.kind === 'accepted' ? 'success' : 'error');
    setOutcome(reached);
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

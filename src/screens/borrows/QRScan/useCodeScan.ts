import { useRef, useState } from 'react';

import { apiErrorMessage, failureOf, type Failure } from '../../../api/client/errors';
import { useBusy } from '../../../hooks/useBusy';
import { haptic } from '../../../utils/haptic';
import { codeIn } from './normalizeQrData';
import type { ScanMode } from './qrModes';

export interface Outcome {
  success: boolean;
  /** The answer was lost: the service may have accepted the code. */
  isUnknown?: boolean;
  message?: string;
  transferred: number;
}

/** Without an answer the code may be good: two people at a hand-over must not take it for a bad one. */
const UNANSWERED: Failure[] = ['cut', 'unknown', 'busy'];

const failedOutcome = (error: unknown): Outcome => ({
  success: false,
  isUnknown: failureOf(error) === 'unknown',
  message: UNANSWERED.includes(failureOf(error))
    ? apiErrorMessage(error)
    : 'QR code invalide ou illisible.',
  transferred: 0,
});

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
    const reached = await validate(codeIn(text).token, borrow).then(
      ({ success, message, data }) => ({ success, message, transferred: data?.transferred ?? 0 }),
      failedOutcome,
    );
    void haptic(reached.success ? 'success' : 'error');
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

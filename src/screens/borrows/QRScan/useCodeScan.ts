import { useRef, useState } from 'react';

import { outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage, failureOf, NetworkError } from '../../../api/client/errors';
import { useBusy } from '../../../hooks/useBusy';
import { haptic } from '../../../utils/haptic';
import { codeIn } from './normalizeQrData';
import type { ScanMode } from './qrModes';

export interface ScanOutcome {
  success: boolean;
  /** The code may be good, and may even have counted. */
  isUnanswered?: boolean;
  message?: string;
  data?: { transferred?: number | null };
}

function failedScan(error: Error): ScanOutcome {
  const isUnanswered = error instanceof NetworkError || failureOf(error) === 'busy';
  const message = isUnanswered ? apiErrorMessage(error) : 'QR code invalide ou illisible.';
  return { success: false, isUnanswered, message };
}

export function useCodeScan({ validate }: ScanMode, borrow?: string) {
  const [outcome, setOutcome] = useState<ScanOutcome | null>(null);
  const [isValidating, run] = useBusy();
  const [isScanned, setScanned] = useState(false);
  // The camera reads the same code again before React has drawn the new state: a ref knows at once.
  const scanned = useRef(false);

  const markScanned = (isTaken: boolean) => {
    scanned.current = isTaken;
    setScanned(isTaken);
  };

  const validateToken = async (text: string) => {
    const answer = await outcomeOf(validate(codeIn(text).token, borrow));
    const reached = answer instanceof Error ? failedScan(answer) : answer;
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

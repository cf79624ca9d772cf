import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage, failureOf } from '../../../api/client/errors';
import { LONG_TOAST } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { counted } from '../../../utils/counted';
import { haptic } from '../../../utils/haptic';
import { codeIn } from './normalizeQrData';
import type { ScanMode } from './qrModes';

type Scan = Awaited<ReturnType<ScanMode['validate']>>;

export interface Outcome {
  /** "lost": nothing tells whether the service has accepted the code. */
  kind: 'accepted' | 'refused' | 'lost';
  message?: string;
  transferred: number;
}

const SPOKEN: Record<Outcome['kind'], string> = {
  accepted: 'Scan confirmé',
  refused: 'Échec du scan',
  lost: 'À vérifier',
};

export function spokenOutcome({ kind, message, transferred }: Outcome): string {
  const count = transferred > 0 && `${counted(transferred, 'livre transféré')}.`;
  return [`${SPOKEN[kind]}.`, message, count].filter(Boolean).join(' ');
}

function failedOutcome(error: Error): Outcome {
  const failure = failureOf(error);
  // Only an unreadable code is called invalid: when the answer is missing, the code may be good.
  const message = failure === 'unsent' ? 'QR code invalide ou illisible.' : apiErrorMessage(error);
  return { kind: failure === 'unknown' ? 'lost' : 'refused', message, transferred: 0 };
}

function outcomeOfScan(answer: Scan | Error): Outcome {
  if (answer instanceof Error) return failedOutcome(answer);
  const { success, message, data } = answer;
  return {
    kind: success ? 'accepted' : 'refused',
    message,
    transferred: data?.transferred ?? 0,
  };
}

export function useCodeScan({ validate }: ScanMode, borrow?: string) {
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
    const reached = outcomeOfScan(await outcomeOf(validate(codeIn(text).token, borrow)));
    const isDone = reached.kind === 'accepted';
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

import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { isDone, outcomeOf } from '../api/client/attempt';
import { apiErrorMessage, failureOf, QueuedError } from '../api/client/errors';
import { useToast } from '../feedback/useToast';
import { PhoneError } from '../platform/device/phoneError';
import { whileSignedIn } from '../platform/device/signedIn';
import { haptic, type HapticKind } from '../utils/haptic';

export interface FailureTexts {
  /** Shown when the service refuses without a message. */
  refusal?: string;
  /** Shown when no answer came. */
  failure?: Partial<Record<'cut' | 'unsent' | 'fault', string>> | ((error: unknown) => string);
  tone?: 'error' | 'warning';
}

interface Options extends FailureTexts {
  /** For several buttons with one `useSend`: only the pressed one is busy. */
  key?: string;
  /** Success toast. To show the service's message instead, read it from the answer, which may have none. */
  done?: string;
  /** Vibration on success. Failures then vibrate as errors. */
  feel?: HapticKind;
}

export function failureText(error: unknown, failure?: FailureTexts['failure']): string {
  const kind = failureOf(error);
  // The page's own texts are for requests that got no answer. Other errors have a text of their own.
  const isUnanswered = kind === 'cut' || kind === 'unsent' || kind === 'fault';
  if (!isUnanswered || error instanceof PhoneError) return apiErrorMessage(error);
  if (error instanceof QueuedError && error.isServiceBusy) return error.message;
  if (typeof failure === 'function') return failure(error);
  return failure?.[kind] ?? (kind === 'unsent' ? (error as Error).message : 'Erreur réseau');
}

export function useFailureToast() {
  const { showToast } = useToast();
  return (outcome: unknown, { refusal = 'Erreur', failure, tone = 'error' }: FailureTexts = {}) => {
    if (outcome instanceof Error) {
      showToast(failureText(outcome, failure), failureOf(outcome) === 'unsent' ? 'info' : tone);
    } else {
      // The message may be a code, for which `apiErrorMessage` has a text.
      const isExplained = !!(outcome as ApiResponse).message;
      showToast(isExplained ? apiErrorMessage(outcome) : refusal, tone);
    }
  };
}

/** Kept outside React's state: a second tap may come before the next render. */
function createRunning(draw: (keys: ReadonlySet<string>) => void) {
  const keys = new Set<string>();
  return {
    has: (key: string) => keys.has(key),
    start: (key: string) => draw(new Set(keys.add(key))),
    end: (key: string) => {
      keys.delete(key);
      draw(new Set(keys));
    },
  };
}

/**
 * Sends a change. Shows a toast and returns null if it fails, and ignores a second tap while it runs. Lists
 * that show the changed records reload by themselves.
 *
 *     const { send, isBusy } = useSend();
 *     const answer = await send(() => borrows.cancel(uuid), { key: uuid, done: 'Demande annulée.' });
 */
export function useSend() {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [busyKeys, draw] = useState<ReadonlySet<string>>(() => new Set());
  const [running] = useState(() => createRunning(draw));

  const send = async <Answer extends ApiResponse>(
    change: () => Promise<Answer>,
    { key = '', done, feel, ...texts }: Options = {},
  ): Promise<Answer | null> => {
    if (running.has(key)) return null;
    running.start(key);
    // `change` may throw before it returns a promise.
    const outcome = await whileSignedIn(outcomeOf(Promise.resolve().then(change)));
    running.end(key);
    if (feel) void haptic(isDone(outcome) ? feel : 'error');
    if (isDone(outcome)) {
      if (done) showToast(done);
      return outcome;
    }
    tellFailure(outcome, texts);
    return null;
  };

  return {
    send,
    isBusy: (key?: string) => (key === undefined ? busyKeys.size > 0 : busyKeys.has(key)),
  };
}

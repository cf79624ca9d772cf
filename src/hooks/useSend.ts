import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { apiErrorMessage, failureOf, type Failure } from '../api/client/errors';
import { useToast } from '../feedback/useToast';
import { haptic, type HapticKind } from '../utils/haptic';

export interface FailureTexts {
  /** Said when the service refuses without a reason. */
  refusal?: string;
  /** What is said of a request that failed on its way: for some kinds of failure, or for all. */
  failure?: Partial<Record<Failure, string>> | ((error: unknown) => string);
  /** How the toast looks. */
  tone?: 'error' | 'warning';
}

interface Options extends FailureTexts {
  /** Which of many, where each has a busy mark of its own. */
  key?: string;
  /** Said when the service has done it; `true` for its own words. */
  done?: string | true;
  /** Felt when the service has done it; a failure then feels like an error. */
  feel?: HapticKind;
}

function textOf(error: unknown, failure: FailureTexts['failure']): string {
  const kind = failureOf(error);
  // The usual texts say that nothing was done.
  if (kind === 'unknown') return apiErrorMessage(error);
  if (typeof failure === 'function') return failure(error);
  const known = failure?.[kind];
  if (known !== undefined) return known;
  if (kind === 'kept') return (error as Error).message;
  return kind === 'cut' || kind === 'unsent' ? 'Erreur réseau' : apiErrorMessage(error);
}

/** Tells the member why a change was not made: a refused answer, or what was thrown. */
export function useFailureToast() {
  const { showToast } = useToast();
  return (outcome: unknown, { refusal = 'Erreur', failure, tone = 'error' }: FailureTexts = {}) => {
    if (outcome instanceof Error) {
      showToast(textOf(outcome, failure), failureOf(outcome) === 'kept' ? 'info' : tone);
    } else {
      showToast((outcome as ApiResponse).message || refusal, tone);
    }
  };
}

/** What runs, outside React: a second press comes before the first has been drawn. */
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
 * Sends a change, and gives the service's answer; nothing when it was not made, after telling the
 * member why. What is sent again meanwhile, under the same key, is ignored. Lists that show what the
 * call in `api/` touches load again by themselves, also after a refusal or a lost answer.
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
    // In a chain: putting the request together may throw too.
    const outcome = await Promise.resolve()
      .then(change)
      .catch((error: unknown) => (error instanceof Error ? error : new Error()));
    running.end(key);
    const isDone = !(outcome instanceof Error) && outcome.success;
    if (feel) void haptic(isDone ? feel : 'error');
    if (isDone) {
      const told = done === true ? outcome.message : done;
      if (told) showToast(told);
      return outcome;
    }
    tellFailure(outcome, texts);
    return null;
  };

  return {
    send,
    /** While something is being sent: what the key names, or anything. */
    isBusy: (key?: string) => (key === undefined ? busyKeys.size > 0 : busyKeys.has(key)),
  };
}

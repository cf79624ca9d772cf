import { useEffect, useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { failureOf } from '../api/client/errors';
import { useFailureToast, type FailureTexts } from './useSend';

/** On or off; or which one of several, and false for none. */
export type Choice = boolean | string;

interface Options extends FailureTexts {
  /** What the service last said, as the query cache holds it. */
  said: (key: string) => Choice;
  /** Another one with each answer that `said` reads from: the `answer` of `useRecord`. */
  saidAt: unknown;
  send: (key: string, wanted: Choice, held: Choice) => Promise<ApiResponse>;
  /** Reads the service's word again, after an answer that was lost. */
  ask: (key: string) => Promise<Choice | undefined>;
  /** What is pressed while a key is being sent is sent after it, instead of being ignored. */
  lastWishWins?: boolean;
  /** Puts back without a word. */
  isSilent?: boolean;
}

interface Press {
  wanted: Choice;
  isSending: boolean;
}
type Presses = ReadonlyMap<string, Press>;

/** What the member has pressed, outside React: a second press comes before the first is drawn. */
function createPresses(draw: (presses: Presses) => void) {
  let presses: Presses = new Map();
  const show = (next: Presses) => {
    presses = next;
    draw(next);
  };
  return {
    get: (key: string) => presses.get(key),
    put: (key: string, press: Press) => show(new Map(presses).set(key, press)),
    dropSent: () => {
      const sending = [...presses].filter(([, { isSending }]) => isSending);
      if (sending.length < presses.size) show(new Map(sending));
    },
  };
}

/**
 * Hearts, likes, reactions: what is pressed shows at once, and is put back when the service does
 * not follow. One request a key runs at a time.
 *
 *     const { data: review, answer } = useRecord(…);
 *     const likes = useToggle({
 *       said: () => isSet(review.my_liked), saidAt: answer, send: reviews.like, ask: …
 *     });
 *     <Heart on={likes.isOn(uuid)} count={review.likes_count + likes.added(uuid)} … />
 */
export function useToggle(options: Options) {
  const { said, saidAt, send, ask, lastWishWins = false, isSilent = false, ...texts } = options;
  const tellFailure = useFailureToast();
  const [shown, draw] = useState<Presses>(() => new Map());
  const [presses] = useState(() => createPresses(draw));

  // What was sent holds until the service has spoken again.
  useEffect(() => presses.dropSent(), [presses, saidAt]);

  const settle = async (key: string, before: Choice) => {
    let held = before;
    for (;;) {
      const press = presses.get(key);
      const wanted = press?.wanted ?? held;
      if (wanted === held) break;
      const outcome = await send(key, wanted, held).catch((error: unknown) =>
        error instanceof Error ? error : new Error(),
      );
      if (!(outcome instanceof Error) && outcome.success) {
        held = wanted;
        continue;
      }
      // The service may have done it all the same.
      const isLost = outcome instanceof Error && ['cut', 'unknown'].includes(failureOf(outcome));
      if (isLost) held = (await ask(key).catch(() => undefined)) ?? held;
      if (held === wanted) continue;
      if (!isSilent) tellFailure(outcome, texts);
      // Nothing is sent twice by itself: only what was pressed meanwhile goes on.
      if (presses.get(key) === press) presses.put(key, { wanted: held, isSending: true });
    }
    presses.put(key, { wanted: held, isSending: false });
  };

  const chosen = (key: string) => shown.get(key)?.wanted ?? said(key);
  return {
    isOn: (key: string, choice: Choice = true) => chosen(key) === choice,
    /** What to add to the service's count until it has counted itself. */
    added: (key: string, choice: Choice = true) =>
      Number(chosen(key) === choice) - Number(said(key) === choice),
    isSending: (key: string) => shown.get(key)?.isSending === true,
    toggle: (key: string, choice: Choice = true) => {
      const press = presses.get(key);
      if (press?.isSending && !lastWishWins) return;
      const current = press?.wanted ?? said(key);
      presses.put(key, { wanted: current === choice ? false : choice, isSending: true });
      if (!press?.isSending) void settle(key, current);
    },
  };
}

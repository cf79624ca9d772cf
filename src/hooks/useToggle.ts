import { useEffect, useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { isDone, outcomeOf } from '../api/client/attempt';
import { useFailureToast, type FailureTexts } from './useSend';

/** On or off, or the chosen one of several. */
export type Choice = boolean | string;

interface Options extends FailureTexts {
  /** The state in the service's latest answer. */
  said: (key: string) => Choice;
  /** The answer that `said` reads: `answer` of `useRecord` or `usePaginatedList`. */
  saidAt: unknown;
  send: (key: string, wanted: Choice, held: Choice) => Promise<ApiResponse>;
  /** Sends a tap that comes while another one is being sent. By default it is ignored. */
  lastWishWins?: boolean;
  isSilent?: boolean;
}

interface Press {
  wanted: Choice;
  isSending: boolean;
}
type Presses = ReadonlyMap<string, Press>;

/** Kept outside React's state: a second tap may come before the next render. */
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
 * For hearts, likes, reactions and the switch of a row: shows a tap at once and undoes it if the service refuses.
 *
 *     const { data: review, answer } = useRecord(…);
 *     const likes = useToggle({
 *       said: () => !!review.my_liked, saidAt: answer, send: …
 *     });
 *     <Heart on={likes.isOn(uuid)} count={review.likes_count + likes.added(uuid)} … />
 */
export function useToggle(options: Options) {
  const { said, saidAt, send, lastWishWins = false, isSilent = false, ...texts } = options;
  const tellFailure = useFailureToast();
  const [shown, draw] = useState<Presses>(() => new Map());
  const [presses] = useState(() => createPresses(draw));

  // A new answer includes what was sent before.
  useEffect(() => presses.dropSent(), [presses, saidAt]);

  const settle = async (key: string, before: Choice) => {
    let held = before;
    while (true) {
      const press = presses.get(key);
      const wanted = press?.wanted ?? held;
      if (wanted === held) break;
      const outcome = await outcomeOf(send(key, wanted, held));
      if (isDone(outcome)) {
        held = wanted;
        continue;
      }
      if (!isSilent) tellFailure(outcome, texts);
      // Go on only if the member has tapped again meanwhile.
      if (presses.get(key) === press) presses.put(key, { wanted: held, isSending: true });
    }
    presses.put(key, { wanted: held, isSending: false });
  };

  const chosen = (key: string) => shown.get(key)?.wanted ?? said(key);
  return {
    isOn: (key: string, choice: Choice = true) => chosen(key) === choice,
    /** Add this to the service's count, which does not include the latest tap yet. */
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

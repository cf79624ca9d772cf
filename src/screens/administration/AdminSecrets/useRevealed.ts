import { useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';

import { secrets } from '../../../api/secrets';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useSend } from '../../../hooks/useSend';

const SHOWN_FOR_MS = 30_000;

/** Holds revealed values in memory only, outside the query cache and the phone's storage. */
function createVault(draw: (values: ReadonlyMap<string, string>) => void) {
  let values = new Map<string, string>();
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  const asked = new Map<string, object>();
  const show = (next: Map<string, string>) => {
    values = next;
    draw(next);
  };
  const hide = (key: string) => {
    asked.delete(key);
    clearTimeout(timers.get(key));
    timers.delete(key);
    if (!values.has(key)) return;
    const next = new Map(values);
    next.delete(key);
    show(next);
  };
  return {
    hide,
    hideAll: () => {
      asked.clear();
      timers.forEach((timer) => clearTimeout(timer));
      timers.clear();
      show(new Map());
    },
    /** Gives a function that shows the value when it has come, unless it was hidden meanwhile. */
    expect: (key: string) => {
      const mine = {};
      asked.set(key, mine);
      return (value: string) => {
        if (asked.get(key) !== mine) return;
        hide(key);
        timers.set(
          key,
          setTimeout(() => hide(key), SHOWN_FOR_MS),
        );
        show(new Map(values).set(key, value));
      };
    },
  };
}

export function useRevealed() {
  const { send, isBusy } = useSend();
  const [values, draw] = useState<ReadonlyMap<string, string>>(() => new Map());
  const [vault] = useState(() => createVault(draw));

  const leave = useEffectEvent(() => vault.hideAll());
  useEffect(() => {
    const listener = AppState.addEventListener('change', (state) => {
      if (state !== 'active') leave();
    });
    return () => {
      listener.remove();
      leave();
    };
  }, []);

  // A tapped notification opens its page over this one, which stays mounted.
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) leave();
  }, [isInFront]);

  const reveal = (key: string) =>
    send(
      async () => {
        const showValue = vault.expect(key);
        const answer = await secrets.reveal(key);
        if (typeof answer.data?.value === 'string') showValue(answer.data.value);
        return answer;
      },
      { key, failure: () => 'Erreur lors de la révélation.' },
    );
  return {
    valueOf: (key: string) => values.get(key),
    isRevealing: isBusy,
    reveal: (key: string) => void reveal(key),
    hide: vault.hide,
  };
}

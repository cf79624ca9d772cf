import { useRef, useState } from 'react';

/**
 * A value of the service that several requests bring, and that the member changes too. What was
 * asked for before the one shown comes too late, and is dropped.
 */
export function useNewest<Value>(initial: Value) {
  const [shown, setShown] = useState({ value: initial, asked: 0 });
  const latest = useRef(0);

  const next = () => {
    latest.current += 1;
    return latest.current;
  };
  return {
    value: shown.value,
    /** Call it when the request leaves, and what it gives with the answer. */
    ask: () => {
      const asked = next();
      return (value: Value) => setShown((now) => (asked > now.asked ? { value, asked } : now));
    },
    /** Shown until the service has answered. */
    suggest: (value: Value) => setShown((now) => (now.asked > 0 ? now : { value, asked: 0 })),
    change: (apply: (value: Value) => Value) => {
      const asked = next();
      setShown((now) => ({ value: apply(now.value), asked }));
    },
  };
}

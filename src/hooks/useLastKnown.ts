import { useState } from 'react';

/** Keeps the last value while the next one loads or fails to load. */
export function useLastKnown<Value>(value: Value | null | undefined): Value | undefined {
  const [known, setKnown] = useState(value ?? undefined);
  if (value != null && value !== known) setKnown(value);
  return value ?? known;
}

import { useState } from 'react';

/** What was there last: it stays while the next is on its way, and when that does not come. */
export function useLastKnown<Value>(value: Value | null | undefined): Value | undefined {
  const [known, setKnown] = useState(value ?? undefined);
  if (value != null && value !== known) setKnown(value);
  return value ?? known;
}

import { useSyncExternalStore } from 'react';

import { unsentTexts } from '../api/client/unsentTexts';

/**
 * `useState` for a text that is still there when the member comes back, until it is sent. `name` tells it from all
 * others.
 *
 *     const [text, setText] = useUnsentText(`event ${uuid}`);
 */
export function useUnsentText(name: string) {
  const text = useSyncExternalStore(unsentTexts.watch, () => unsentTexts.get(name) ?? '');
  const setText = (next: string) => (next ? unsentTexts.set(name, next) : unsentTexts.delete(name));
  return [text, setText] as const;
}

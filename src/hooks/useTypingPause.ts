import { useEffect, useState } from 'react';

/** The text, once nobody has typed for `pause` milliseconds. */
export function useTypingPause(text: string, pause = 350): string {
  const [settled, setSettled] = useState(text);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), pause);
    return () => clearTimeout(timer);
  }, [text, pause]);
  return settled;
}

interface List {
  data: unknown[];
  loading: boolean;
}

/** An empty list counts as loading until the typed text has been `searched` for: "nothing found" would be false. */
export const untilSearched = <Shown extends List>(
  list: Shown,
  typed: string,
  searched: string,
) => ({
  ...list,
  loading: list.loading || (list.data.length === 0 && typed.trim() !== searched.trim()),
});

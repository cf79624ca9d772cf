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

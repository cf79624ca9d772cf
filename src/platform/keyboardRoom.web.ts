import { useEffect, useState } from 'react';

/** Browsers do not tell of a keyboard: a window as low as this, with the cursor in a field, has one. */
const LOW = 500;
/** What is tapped next must not move away under the finger. */
const AFTER_TAP = 300;

export function useKeyboardRoom(): number | null {
  const [room, setRoom] = useState<number | null>(null);
  useEffect(() => {
    const view = window.visualViewport;
    const listening = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const look = () => {
      const height = view?.height ?? window.innerHeight;
      const isTyping = document.activeElement?.matches('input, textarea');
      setRoom(isTyping && height < LOW ? height : null);
    };
    const lookLater = () => {
      clearTimeout(timer);
      timer = setTimeout(look, AFTER_TAP);
    };
    document.addEventListener('focusin', lookLater, { signal: listening.signal });
    document.addEventListener('focusout', lookLater, { signal: listening.signal });
    view?.addEventListener('resize', lookLater, { signal: listening.signal });
    return () => {
      clearTimeout(timer);
      listening.abort();
    };
  }, []);
  return room;
}

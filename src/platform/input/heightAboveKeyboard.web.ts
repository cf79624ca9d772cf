import { useEffect, useState } from 'react';

/**
 * Browsers do not report an on-screen keyboard. We assume one when a field has the focus and the window is
 * lower than this.
 */
const LOW_PX = 500;
/** The page must not move while a finger is about to tap. */
const AFTER_TAP_MS = 300;

export function useHeightAboveKeyboard(): number | null {
  const [room, setRoom] = useState<number | null>(null);
  useEffect(() => {
    const view = window.visualViewport;
    const listening = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isPressed = false;
    const look = () => {
      if (isPressed) return;
      const height = view?.height ?? window.innerHeight;
      const isTyping = document.activeElement?.matches('input, textarea');
      setRoom(isTyping && height < LOW_PX ? height : null);
    };
    const lookLater = () => {
      clearTimeout(timer);
      timer = setTimeout(look, AFTER_TAP_MS);
    };
    const press = ({ type }: Event) => {
      isPressed = type === 'pointerdown';
      if (!isPressed) lookLater();
    };
    for (const type of ['pointerdown', 'pointerup', 'pointercancel']) {
      document.addEventListener(type, press, { signal: listening.signal, capture: true });
    }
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

import { useRef, type RefObject } from 'react';

type Handler<Event> = (event: Event) => unknown;

export function useTapGuard<Event>(onPress?: Handler<Event>): (event: Event) => void {
  const busy = useRef(false);
  return (event) => press(busy, onPress, event);
}

function press<Event>(busy: RefObject<boolean>, onPress: Handler<Event> | undefined, event: Event) {
  if (busy.current) return;
  const free = () => {
    busy.current = false;
  };
  busy.current = true;
  let result: unknown;
  try {
    result = onPress?.(event);
  } catch (error) {
    free();
    throw error;
  }
  // Handlers report their failures themselves.
  if (isPromise(result)) result.then(free, free);
  else free();
}

const isPromise = (value: unknown): value is PromiseLike<unknown> =>
  typeof (value as PromiseLike<unknown> | null | undefined)?.then === 'function';

import { useEffect, useState } from 'react';

/** Turns true once, `delay` milliseconds after the page has opened: for what may come later. */
export function useAfter(delay: number): boolean {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  return isOver;
}

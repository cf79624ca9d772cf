import { useLayoutEffect } from 'react';

/** Leaves the page's own picture of the start in place. */
export function Splash() {
  useLayoutEffect(() => {
    const splash = document.getElementById('splash');
    splash?.classList.add('shown');
    return () => splash?.classList.remove('shown');
  }, []);
  return null;
}

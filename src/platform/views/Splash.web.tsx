import { useLayoutEffect } from 'react';

/** public/index.html draws it; this only keeps it visible. */
export function Splash() {
  useLayoutEffect(() => {
    const splash = document.getElementById('splash');
    splash?.classList.add('shown');
    return () => splash?.classList.remove('shown');
  }, []);
  return null;
}

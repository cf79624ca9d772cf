/** Calls back when another tab of the browser has changed what is stored. */
export function watchOtherTabs(onChange: () => void): () => void {
  window.addEventListener('storage', onChange);
  return () => window.removeEventListener('storage', onChange);
}

/** Does the work while no other tab does. Without a secure address browsers cannot tell. */
export async function oneTabAtATime<Result>(work: () => Promise<Result>): Promise<Result> {
  return 'locks' in navigator ? await navigator.locks.request('tezi_session', work) : work();
}

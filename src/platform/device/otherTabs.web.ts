/** Calls back when another tab has changed localStorage. */
export function watchOtherTabs(onChange: () => void): () => void {
  window.addEventListener('storage', onChange);
  return () => window.removeEventListener('storage', onChange);
}

/** Runs `work` while no other tab runs it. Without https browsers offer no locks, and it simply runs. */
export async function oneTabAtATime<Result>(work: () => Promise<Result>): Promise<Result> {
  return 'locks' in navigator ? await navigator.locks.request('tezi_session', work) : work();
}

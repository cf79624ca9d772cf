export function watchOtherTabs(onChange: () => void): () => void {
  window.addEventListener('storage', onChange);
  return () => window.removeEventListener('storage', onChange);
}

/** Browsers offer locks on https pages only. */
export async function oneTabAtATime<Result>(
  name: string,
  work: () => Promise<Result>,
): Promise<Result> {
  return 'locks' in navigator ? await navigator.locks.request(`tezi_${name}`, work) : work();
}

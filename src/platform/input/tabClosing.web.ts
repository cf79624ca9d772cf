/** Has the browser ask, in its own words, before the tab is closed or loaded again. */
export function askBeforeTabCloses(): () => void {
  const ask = (event: BeforeUnloadEvent) => event.preventDefault();
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
}

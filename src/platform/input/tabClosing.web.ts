/** The browser asks for confirmation, in its own words, before the tab closes or reloads. */
export function askBeforeTabCloses(): () => void {
  const ask = (event: BeforeUnloadEvent) => event.preventDefault();
  window.addEventListener('beforeunload', ask);
  return () => window.removeEventListener('beforeunload', ask);
}

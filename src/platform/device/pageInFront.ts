let readPage: () => string | undefined = () => undefined;
const watchers = new Map<() => void, string | undefined>();

/** The navigator's key for the page that the member looks at. Dialogs stand outside the navigator. */
export const pageInFront = () => readPage();

/** The navigator says how to find that key. */
export function findPageBy(read: typeof readPage): void {
  readPage = read;
}

/** Called by the navigator after each step. */
export function tellPageChange(): void {
  const page = pageInFront();
  for (const [leave, ownPage] of [...watchers]) {
    if (ownPage === page) continue;
    watchers.delete(leave);
    leave();
  }
}

/** Calls `leave` once the page in front has given way to another, unless the returned call comes first. */
export function onPageLeft(leave: () => void): () => void {
  watchers.set(leave, pageInFront());
  return () => void watchers.delete(leave);
}

let readPage: () => string | undefined = () => undefined;
const watchers = new Map<() => void, string | undefined>();

/** The navigator's key of the visible page, for dialogs, which stand outside the navigator. */
export const pageInFront = () => readPage();

export function findPageBy(read: typeof readPage): void {
  readPage = read;
}

/** The navigator calls this after each navigation. */
export function tellPageChange(): void {
  const page = pageInFront();
  for (const [leave, ownPage] of [...watchers]) {
    if (ownPage === page) continue;
    watchers.delete(leave);
    leave();
  }
}

/** Calls `leave` once, when another page comes to the front. Returns a function that stops this. */
export function onPageLeft(leave: () => void): () => void {
  watchers.set(leave, pageInFront());
  return () => void watchers.delete(leave);
}

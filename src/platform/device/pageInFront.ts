let readPage: () => string | undefined = () => undefined;
const watchers = new Map<() => void, string | undefined>();

/** The navigator's key of the visible page, for dialogs, which stand outside the navigator. */
export const pageInFront = () => readPage();

export function findPageBy(read: typeof readPage): void {
  readPage = read;
}

export function tellPageChange(): void {
  const page = pageInFront();
  for (const [leave, ownPage] of [...watchers]) {
    if (ownPage === page) continue;
    watchers.delete(leave);
    leave();
  }
}

export function onPageLeft(leave: () => void): () => void {
  watchers.set(leave, pageInFront());
  return () => void watchers.delete(leave);
}

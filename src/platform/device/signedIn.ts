let session = 0;

/** Another number each time that somebody signs in or out. */
export const currentSession = () => session;

const ends = new Set<() => void>();

export function beginSession(): number {
  session += 1;
  for (const end of ends) end();
  ends.clear();
  return session;
}

/** Never settles once the session has ended: nothing goes on in the next member's name. `api` does this already. */
export function whileSignedIn<Outcome>(work: Promise<Outcome>): Promise<Outcome> {
  const own = session;
  return new Promise((resolve, reject) => {
    work.then(
      (outcome) => own === session && resolve(outcome),
      (error: unknown) => own === session && reject(error as Error),
    );
  });
}

/** For locks and loops that the next member needs too: gives undefined as soon as the session ends. */
export const untilSignedOut = <Outcome>(work: Promise<Outcome>): Promise<Outcome | undefined> =>
  new Promise((resolve, reject) => {
    const end = () => resolve(undefined);
    ends.add(end);
    work.then(resolve, reject).finally(() => ends.delete(end));
  });

/** Runs one piece of work after the other. Nobody waits for the work of a member who has signed out. */
export function inOrder() {
  let last: Promise<unknown> = Promise.resolve();
  let owner = session;
  return <Outcome>(work: () => Promise<Outcome>): Promise<Outcome> => {
    if (owner !== session) last = Promise.resolve();
    owner = session;
    const turn = last.then(work);
    last = turn.catch(() => undefined);
    return turn;
  };
}

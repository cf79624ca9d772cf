/** Gives null on failure, also when `ask` itself throws. */
export const attempt = <Answer>(ask: () => Promise<Answer>): Promise<Answer | null> =>
  Promise.resolve()
    .then(ask)
    .catch(() => null);

/** Gives the error of a failed request instead of throwing it. */
export const outcomeOf = <Answer>(request: Promise<Answer>): Promise<Answer | Error> =>
  request.catch((error: unknown) => (error instanceof Error ? error : new Error()));

/** Gives null on failure, also when `ask` itself throws. */
export const attempt = <Answer>(ask: () => Promise<Answer>): Promise<Answer | null> =>
  Promise.resolve()
    .then(ask)
    .catch(() => null);

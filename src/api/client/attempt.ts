/** What a request gives, or nothing when it fails: also when its address cannot be put together. */
export const attempt = <Answer>(ask: () => Promise<Answer>): Promise<Answer | null> =>
  Promise.resolve()
    .then(ask)
    .catch(() => null);

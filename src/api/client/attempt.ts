/** Gives null on failure, also when `ask` itself throws. */
export const attempt = <Answer>(ask: () => Promise<Answer>): Promise<Answer | null> =>
  Promise.resolve()
    .then(ask)
    .catch(() => null);

export const outcomeOf = <Answer>(request: Promise<Answer>): Promise<Answer | Error> =>
  request.catch((error: unknown) => (error instanceof Error ? error : new Error()));

export const isDone = <Answer extends { success: boolean }>(
  outcome: Answer | Error,
): outcome is Answer & { success: true } => !(outcome instanceof Error) && outcome.success;

/** Gives null on failure, and when the answer takes longer than `longest` milliseconds. */
export async function within<Answer>(
  longest: number,
  ask: () => Promise<Answer>,
): Promise<Answer | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<null>((resolve) => {
    timer = setTimeout(resolve, longest, null);
  });
  const answer = await Promise.race([attempt(ask), patience]);
  clearTimeout(timer);
  return answer;
}

const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

/**
 * For saving a form that was open for a while: the latest record, with only the member's own changes on top.
 * What colleagues saved meanwhile is kept.
 */
export function layOver<Values extends object>(
  latest: Values,
  before: Values,
  typed: Values,
): Values {
  const isTyped = ([name, value]: [string, unknown]) =>
    !isSame(value, before[name as keyof Values]);
  return { ...latest, ...Object.fromEntries(Object.entries(typed).filter(isTyped)) };
}

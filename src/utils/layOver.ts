const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

/**
 * The values to save when a form was open for a while: those of the record as it is now, and over them
 * the fields that were changed since the form took the record over. What a colleague saved meanwhile stays.
 */
export function layOver<Values extends object>(latest: Values, before: Values, typed: Values): Values {
  const isTyped = ([name, value]: [string, unknown]) => !isSame(value, before[name as keyof Values]);
  return { ...latest, ...Object.fromEntries(Object.entries(typed).filter(isTyped)) };
}

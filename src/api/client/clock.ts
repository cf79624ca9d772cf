/** By how much the service's clock is ahead of the phone's. */
let gap = 0;

const WORTH_TELLING_MS = 60_000;
const listeners = new Set<() => void>();

/** Tells when an answer corrects the clock by more than a minute: the first one, on a phone that is hours off. */
export function onClockCorrected(tell: () => void): () => void {
  listeners.add(tell);
  return () => listeners.delete(tell);
}

/**
 * Takes the date from an answer's head, in whole seconds. The service wrote it at some moment since `askedAt`:
 * a slow answer corrects the clock only as far as it must.
 */
export function noteServiceDate(text: string | null, askedAt = Date.now()): void {
  const date = Date.parse(text ?? '');
  if (!date) return;
  const known = gap;
  gap = Math.min(Math.max(gap, date - Date.now()), date + 1000 - askedAt);
  if (Math.abs(gap - known) > WORTH_TELLING_MS) listeners.forEach((tell) => tell());
}

/** The phone's time by the service's clock: a phone set by hand can be hours off. */
export const serviceTime = (at = Date.now()) => at + gap;

/** The service writes its times in whole seconds. */
const ROUNDING_MS = 2000;

/** `at` is a time that the service has written, `moment` one of `serviceTime`. */
export const isSince = (at: string | null | undefined, moment: number) =>
  Date.parse(at ?? '') >= moment - ROUNDING_MS;

/** By how much the service's clock is ahead of the phone's. */
let gap = 0;

/** Takes the date from an answer's head. */
export function noteServiceDate(text: string | null): void {
  const date = Date.parse(text ?? '');
  if (date) gap = date - Date.now();
}

/** The phone's time by the service's clock: a phone set by hand can be hours off. */
export const serviceTime = (at = Date.now()) => at + gap;

/** The service writes its times in whole seconds. */
const ROUNDING = 2000;

/** `at` is a time that the service has written, `moment` one of `serviceTime`. */
export const isSince = (at: string | null | undefined, moment: number) =>
  Date.parse(at ?? '') >= moment - ROUNDING;

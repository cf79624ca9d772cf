const HOUR = 3_600_000;

/** Whole hours from now until then, the one that has begun counted; 0 once it is past. */
export const hoursUntil = (date: string): number =>
  Math.max(0, Math.ceil((Date.parse(date) - Date.now()) / HOUR));

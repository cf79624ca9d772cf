import { serviceTime } from '../../../api/transport';

const HOUR = 3600000;
const REMINDER_AFTER = 24;
const LONGEST_WAIT = 48;

/** How long a registration has waited: in hours, and until its administrators may be reminded. */
export function registrationWait(registeredAt: string | number | undefined, now: number) {
  // The phone notes its own time as a number, the service its own as a text.
  const present = typeof registeredAt === 'string' ? serviceTime(now) : now;
  const hours = (present - new Date(registeredAt ?? NaN).getTime()) / HOUR;
  const isKnown = !Number.isNaN(hours);
  return {
    /** Null when nobody knows since when; no more than the announced 48. */
    elapsed: isKnown ? Math.min(LONGEST_WAIT, Math.max(0, Math.floor(hours))) : null,
    /** 0 once a reminder is allowed. */
    untilReminder: Math.max(0, Math.ceil(REMINDER_AFTER - (isKnown ? hours : 0))),
  };
}

import { serviceTime } from '../../../api/client/clock';
import { HOUR } from '../../../utils/durations';

const REMINDER_AFTER_HOURS = 24;
const LONGEST_WAIT_HOURS = 48;

export function registrationWait(registeredAt: string | number | undefined, now: number) {
  // A number was noted by the phone, a text by the service: each is compared with its own clock.
  const present = typeof registeredAt === 'string' ? serviceTime(now) : now;
  const hours = (present - new Date(registeredAt ?? NaN).getTime()) / HOUR;
  const isKnown = !Number.isNaN(hours);
  return {
    /** Null when the date is unknown; never more than the 48 hours that were announced. */
    hoursElapsed: isKnown ? Math.min(LONGEST_WAIT_HOURS, Math.max(0, Math.floor(hours))) : null,
    hoursToReminder: Math.max(0, Math.ceil(REMINDER_AFTER_HOURS - (isKnown ? hours : 0))),
  };
}

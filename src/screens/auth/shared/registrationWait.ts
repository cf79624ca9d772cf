import { serviceTime } from '../../../api/client/clock';
import { HOUR } from '../../../utils/durations';

const REMINDER_AFTER_HOURS = 24;
const LONGEST_WAIT_HOURS = 48;

export function registrationWait(registeredAt: string | number | undefined, now: number) {
  // A number was noted by the phone's clock, a text by the service's.
  const isByPhone = typeof registeredAt === 'number';
  const madeAt = isByPhone ? serviceTime(registeredAt) : Date.parse(registeredAt ?? '');
  const hours = (now - madeAt) / HOUR;
  const isKnown = !Number.isNaN(hours);
  return {
    /** Null when the date is unknown; never more than the 48 hours that were announced. */
    hoursElapsed: isKnown ? Math.min(LONGEST_WAIT_HOURS, Math.max(0, Math.floor(hours))) : null,
    hoursToReminder: Math.max(0, Math.ceil(REMINDER_AFTER_HOURS - (isKnown ? hours : 0))),
  };
}

import type { Depot } from '../../../api/places';
import { MG_OFFSET } from '../../../utils/dates';

const FIRST_RANGE = /(\d+)h\D*(\d+)h/;

/**
 * When the service does not say whether a relay point is open, the first hours in its text count for
 * every day, without their minutes.
 */
export function isDepotOpen({ is_open: isOpen, hours }: Depot, now: number): boolean {
  if (isOpen !== undefined && isOpen !== null) return !!isOpen;
  const [, from, until] = FIRST_RANGE.exec(hours ?? '') ?? [];
  const hour = new Date(now + MG_OFFSET).getUTCHours();
  return Number(from) <= hour && hour < Number(until);
}

import type { MemberSummary } from '../../../api/members';
import { counted } from '../../../utils/counted';

export const ratingText = ({ rating }: Pick<MemberSummary, 'rating'>) =>
  rating ? rating.toFixed(1) : null;

/** "Antsirabe · 3 emprunts · Relais". `relay` is the word to show for relay members, if any. */
export function memberLine(member: MemberSummary, relay?: string): string {
  const { city, total_borrows: count = 0, is_relay_member } = member;
  return [city, count > 0 && counted(count, 'emprunt'), !!is_relay_member && relay]
    .filter(Boolean)
    .join(' · ');
}

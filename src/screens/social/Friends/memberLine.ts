import type { MemberSummary } from '../../../api/members';
import { counted } from '../../../utils/counted';

export function ratingText({ rating }: Pick<MemberSummary, 'rating'>): string | null {
  const value = Number(rating);
  return value > 0 ? value.toFixed(1) : null;
}

/** "Antsirabe · 3 emprunts · Relais". `relay` is the word for relay members, left out without it. */
export function memberLine(member: MemberSummary, relay?: string): string {
  const { city, total_borrows: count = 0, is_relay_member } = member;
  return [
    city,
    count > 0 && counted(count, 'emprunt'),
    !!is_relay_member && relay,
  ]
    .filter(Boolean)
    .join(' · ');
}

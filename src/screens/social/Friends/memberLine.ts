import type { MemberSummary } from '../../../api/members';
import { counted } from '../../../utils/counted';

export const ratingText = ({ rating }: Pick<MemberSummary, 'rating'>) =>
  rating ? rating.toFixed(1) : null;

/** For who finds nobody in the lists: they hold public profiles only, and new profiles are not public. */
export const HOW_TO_ADD = 'Pour ajouter quelqu’un, touchez sa photo dans une revue ou un salon.';

/** "Antsirabe · 3 emprunts · Relais". `relay` is the word for relay members, left out without it. */
export function memberLine(member: MemberSummary, relay?: string): string {
  const { city, total_borrows: count = 0, is_relay_member } = member;
  return [city, count > 0 && counted(count, 'emprunt'), !!is_relay_member && relay]
    .filter(Boolean)
    .join(' · ');
}

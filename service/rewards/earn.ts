import { tookPlace } from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import type { StoredReview } from '../reviews/reviews';
import type { Store } from '../store';
import type { Award } from './rewards';

type Rules = Pick<Store, 'xpRules' | 'xpPerReview'>;

function worthOf({ xpRules, xpPerReview }: Rules, done: Loan | StoredReview): Award {
  const action = 'borrowerId' in done ? 'borrow' : 'review';
  const rules = xpRules.filter((rule) => !!rule.is_active && rule.source_type === action);
  const ofRules = rules.reduce((sum, { xp_points: points }) => sum + points, 0);
  return {
    memberId: 'borrowerId' in done ? done.borrowerId : done.memberId,
    badge_key: null,
    xp_points: ofRules + (action === 'review' ? xpPerReview : 0),
    awarded_at: done.created_at,
    source: done.uuid,
  };
}

/** Stored at once, so that a later change of the rules takes nothing back. */
export function earnExperience(store: Store, done: Loan | StoredReview): void {
  store.awards.push(worthOf(store, done));
}

/** For a deleted review. Otherwise a member could write and delete it again and again to earn more. */
export function takeBackExperience(store: Store, { uuid }: StoredReview): void {
  store.awards = store.awards.filter(({ source }) => source !== uuid);
}

export const seedExperience = ({ loans, reviews }: Store, rules: Rules): Award[] =>
  [...loans.filter(tookPlace), ...reviews].map((done) => worthOf(rules, done));

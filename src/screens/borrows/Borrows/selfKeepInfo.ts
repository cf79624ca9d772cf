import { isSet, type User } from '../../../api/auth';
import type { Borrow } from '../../../api/borrows';

const count = (value: unknown) => Number(value) || 0;

/**
 * Whether a member may close a loan and keep the copy. The service says so; where it does not, relay
 * members may when nobody waits for the title.
 */
export function selfKeepInfo(loan: Borrow | undefined, user: User | null) {
  if (!loan) return { allowed: false, blocked: false, queueCount: 0 };
  const { can_self_keep: verdict, self_keep_queue_count: verdictCount } = loan;
  const hasVerdict = verdict !== undefined || verdictCount !== undefined;
  const queueCount = count(hasVerdict ? verdictCount : loan.queue_count);
  const allowed = hasVerdict
    ? Number(verdict) === 1
    : isSet(user?.is_relay_member) && queueCount === 0;
  return { allowed, blocked: !allowed, queueCount };
}

import type { User } from '../../../../api/auth';
import type { BorrowRules } from '../BookDetail';

/** What the member's record allows, with the usual limits where it says nothing. */
export function borrowRules(member: User | null): BorrowRules {
  const quota = member?.active_borrows ?? 0;
  const borrowLimit = member?.borrow_limit ?? 3;
  return {
    quota,
    borrowLimit,
    atLimit: quota >= borrowLimit,
    borrowDurationMin: member?.borrow_duration_min ?? 3,
    borrowDurationMax: member?.borrow_duration_max ?? 30,
    borrowDurationDefault: member?.borrow_duration_default ?? 14,
  };
}

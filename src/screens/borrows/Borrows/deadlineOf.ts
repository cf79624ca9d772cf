import type { Borrow } from '../../../api/borrows';

/** When the book must be back, in milliseconds since 1970; far away when nobody said. */
export function deadlineOf({ relay_deadline, due_date }: Borrow): number {
  const time = Date.parse(relay_deadline ?? due_date ?? '');
  return Number.isNaN(time) ? Number.MAX_VALUE : time;
}

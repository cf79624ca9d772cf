import { borrows, HANDED_OVER, type Borrow } from '../../../api/borrows';
import { sharedRecord } from '../../../hooks/useRecord';

function deadlineOf({ relay_deadline, due_date }: Borrow): number {
  const time = Date.parse(relay_deadline ?? due_date ?? '');
  return Number.isNaN(time) ? Number.MAX_VALUE : time;
}

export const toReturn = (loans: Borrow[]) =>
  loans
    .filter(({ status }) => HANDED_OVER.includes(status))
    .sort((a, b) => deadlineOf(a) - deadlineOf(b));

export const ownLoans = sharedRecord(['own loans'], () => borrows.mine({ limit: 100 }), {
  shows: ['loans'],
  freshFor: 30_000,
  storeAs: { name: 'borrows_mine', ttl: 300_000, part: toReturn },
});

import type { Borrow } from '../../../api/borrows';

const DAY = 86_400_000;

/** A book that another member has on loan. */
export interface Holding {
  loan: Borrow;
  /** Whole days, the begun one included; null without a due date. */
  daysLeft: number | null;
}

export const isLate = ({ daysLeft }: Holding) => daysLeft !== null && daysLeft < 0;

/** What the lender should look after first comes first. */
export function groupHoldings(rows: Borrow[]) {
  const holdings = rows
    .filter(({ status, returned_at }) => status === 'accepted' && !returned_at)
    .map((loan): Holding => {
      const days = Math.ceil((Date.parse(loan.due_date ?? '') - Date.now()) / DAY);
      return { loan, daysLeft: Number.isNaN(days) ? null : days };
    });
  return {
    late: holdings.filter(isLate),
    current: holdings.filter((holding) => holding.daysLeft !== null && !isLate(holding)),
    undated: holdings.filter(({ daysLeft }) => daysLeft === null),
  };
}

import type { Copy } from '../books/books';
import type { Account } from '../members/members';
import { markSettled, notify } from '../notifications/notify';
import type { Store } from '../store';
import type { Loan } from './borrows';

export const titleOf = (store: Store, { bookUuid }: Pick<Copy, 'bookUuid'>) =>
  store.titles.find(({ uuid }) => uuid === bookUuid)?.title ?? '';

export const quotedTitle = (...book: Parameters<typeof titleOf>) => `« ${titleOf(...book)} »`;

interface BookNews {
  type: string;
  title: string;
  body: string;
  request?: Loan;
}

export function tell(
  store: Store,
  members: (Account | undefined)[],
  { bookUuid }: Pick<Copy, 'bookUuid'>,
  { request, ...news }: BookNews,
): void {
  // Without the book, a tap opens « Mes livres », where the member scans the code.
  const book = news.type === 'borrow_reassigned' ? {} : { bookUuid };
  const data = { ...book, ...(request && { borrowUuid: request.uuid }) };
  members.forEach((member) => member && notify(store, member, { ...news, data }));
}

/** A request or loan has moved on: earlier notifications of it are marked as read. */
export const settleNews = (store: Store, { uuid }: Loan): void => markSettled(store, /./, [uuid]);

import type { Borrow } from '../../../api/borrows';
import { formatDate, type Moment } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';
import { addressLine } from '../../../utils/positions';

interface Named {
  title?: string | null;
  author?: string | null;
  book?: { title?: string | null; author?: string | null } | null;
}

/** A loan names its book in a record of its own. */
export const loanTitle = ({ book, title }: Named) => book?.title || title || '';
export const loanAuthor = ({ book, author }: Named) => book?.author || author || '';

/** Requests, reservations and books have the names among their own fields. */
export const rowTitle = ({ book, title }: Named) => title || book?.title || '';
export const rowAuthor = ({ book, author }: Named) => author || book?.author || '';

/** How a message about a book begins. It ends in a blank, so that the member can type on. */
export function greeting(name: string, title: string, author: string): string {
  const member = name && ` ${name}`;
  const writer = author && ` par ${author}`;
  return `Bonjour${member}, au sujet du livre « ${title} »${writer}. `;
}

export const shortDate = (moment: Moment) =>
  formatDate(moment, { weekday: undefined, day: '2-digit', month: 'short' });

/** The holder could not hand the book over: the administration looks after the request. */
export const isTransmitted = (request: Borrow) => !!request.holder_unavailable_at;

/** A request as its holder sees it. */
export function requestFacts(request: Borrow) {
  const message = request.borrower_message || request.borrower_note || '';
  return {
    title: rowTitle(request),
    author: rowAuthor(request),
    name: request.borrower_name || request.member_name || '',
    memberUuid: request.borrower_user_uuid || request.borrower_uuid || undefined,
    phone: (request.borrower_phone || '').trim(),
    address: addressLine({ address: request.borrower_address, city: request.borrower_city }),
    message: message.trim(),
    depot: request.depot_name || '',
    isTransmitted: isTransmitted(request),
  };
}

export const daysSince = (date: string | null | undefined, now: number) =>
  Math.max(0, Math.floor((now - Date.parse(date ?? '')) / DAY)) || 0;

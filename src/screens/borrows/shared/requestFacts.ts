import type { Borrow } from '../../../api/borrows';
import { rowAuthor, rowTitle } from './bookNames';

const DAY = 86_400_000;

/** The request is with the administration since its holder could not hand the book over. */
export const isTransmitted = (request: Borrow) =>
  !!(request.holder_unavailable_at || request.holderUnavailableAt);

/** What a holder learns of a request and of who asks, whichever way the service spells it. */
export function requestFacts(request: Borrow) {
  const made = Date.parse(request.created_at ?? request.createdAt ?? '');
  const message =
    request.borrower_message || request.borrowerMessage || request.borrower_note || '';
  return {
    title: rowTitle(request),
    author: rowAuthor(request),
    name: request.borrower_name || request.borrowerName || '',
    memberUuid: request.borrower_user_uuid || request.borrower_uuid || undefined,
    phone: (request.borrower_phone || request.borrowerPhone || '').trim(),
    address: [
      request.borrower_address || request.borrowerAddress,
      request.borrower_city || request.borrowerCity,
    ]
      .filter(Boolean)
      .join(', '),
    message: message.trim(),
    depot: request.depot_name || request.depotName || '',
    isTransmitted: isTransmitted(request),
    /** How many whole days it has been waiting. */
    age: Math.max(0, Math.floor((Date.now() - made) / DAY)) || 0,
  };
}

import { isSet } from '../../../../api/auth';
import type { ShownDetail } from '../BookDetail';

/** How the member stands with the title: the guide and the controls must agree on it. */
export function standing({
  book,
  queueInfo,
}: Pick<ShownDetail, 'book' | 'queueInfo'>) {
  return {
    isAvailable: isSet(book.is_available),
    /** The member's place in the queue; 0 when not in it. */
    rank: Math.max(0, queueInfo?.userPosition ?? 0),
  };
}

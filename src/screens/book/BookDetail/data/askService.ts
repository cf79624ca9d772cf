import { auth } from '../../../../api/auth';
import { books } from '../../../../api/books';
import { copies } from '../../../../api/copies';
import type { Position } from '../../../../api/places';
import { attempt } from '../../../../utils/attempt';
import { pinnedPosition } from '../../../../utils/pinnedPosition';

/**
 * All that the page opens with. The copies' distances start from the phone, or from the position
 * that the member has pinned, which the member's record tells first.
 */
export async function askService(bookUuid: string, device: () => Position | null) {
  const early = device() ? null : await attempt(auth.me);
  const pinned = pinnedPosition(early?.success ? early.data : null);

  const [member, book, copyList, claim] = await Promise.all([
    early ?? auth.me(),
    books.get(bookUuid),
    copies.list(bookUuid, device() ?? pinned),
    attempt(() => books.claimable(bookUuid)),
  ]);
  return { member, book, copyList, claim };
}

export type Answers = Awaited<ReturnType<typeof askService>>;

import { useState } from 'react';

import { books } from '../../../api/books';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { haptic } from '../../../utils/haptic';

type Uuids = ReadonlySet<string>;

/**
 * The hearts, outside React. The service only knows "the other way round", so one request a book
 * runs at a time, and another follows when the member has changed their mind meanwhile.
 */
function createWishes(draw: (shown: Uuids) => void) {
  let shown: Uuids = new Set();
  let held: Uuids = shown;
  const sending = new Set<string>();

  const flipped = (uuids: Uuids, uuid: string) => {
    const next = new Set(uuids);
    if (!next.delete(uuid)) next.add(uuid);
    return next;
  };
  const show = (next: Uuids) => {
    shown = next;
    draw(next);
  };

  const send = async (uuid: string) => {
    sending.add(uuid);
    while (shown.has(uuid) !== held.has(uuid)) {
      const { success } = await books.toggleWishlist(uuid).catch(() => ({ success: false }));
      if (success) held = flipped(held, uuid);
      else if (shown.has(uuid) !== held.has(uuid)) show(flipped(shown, uuid));
    }
    sending.delete(uuid);
  };

  return {
    load: async () => {
      const before = held;
      const { success, data } = await books.wishlist();
      // An answer that a tap has overtaken would turn the heart back.
      if (!success || !data || sending.size > 0 || held !== before) return;
      held = new Set(data.map(({ uuid }) => uuid));
      show(held);
    },
    toggle: (uuid: string) => {
      void haptic('light');
      show(flipped(shown, uuid));
      if (!sending.has(uuid)) void send(uuid);
    },
  };
}

/** The member's wishes. They also change on the books' own pages: read again at each return. */
export function useWishes() {
  const [wished, draw] = useState<Uuids>(() => new Set());
  const [{ load, toggle }] = useState(() => createWishes(draw));
  useOnFocus(() => void load().catch(() => undefined));
  return { wished, toggle };
}

import { useState } from 'react';

import { books, type BookStats } from '../../../../api/books';
import { useOnFocus } from '../../../../hooks/useOnFocus';

/** How many books there are, free and lent. A failure keeps the last known figures. */
export function useTotals() {
  const [totals, setTotals] = useState<Partial<BookStats>>({});
  const load = async () => {
    const { success, data } = await books.stats().catch(() => ({ success: false, data: undefined }));
    if (success && data) setTotals(data);
  };
  useOnFocus(() => void load());
  return { totals, loadTotals: load };
}

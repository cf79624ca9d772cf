import { useQueryClient } from '@tanstack/react-query';

import type { ApiResponse } from '../../../../api/client/api';
import { tellChanged } from '../../../../api/client/reloads';
import { salons, type Salon } from '../../../../api/salons';
import { usePanelSend } from './usePanelSend';

export function useBookChange(salon: string) {
  const cache = useQueryClient();
  const { send, isBusy } = usePanelSend(salon);

  const show = (book: Salon['current_book']) => {
    cache.setQueryData<ApiResponse<Salon>>(['salon', salon], (known) =>
      // The average belongs to the former book.
      known?.data
        ? { ...known, data: { ...known.data, current_book: book, averageRating: null } }
        : known,
    );
    tellChanged(`salons ${salon}`);
  };
  return {
    isBusy: isBusy(),
    choose: async (bookId: string | number, milestone: string) => {
      const book = { bookId, ...(milestone && { currentMilestone: milestone }) };
      const answer = await send(() => salons.setBook(salon, book), {
        done: 'Livre en cours mis à jour.',
      });
      if (!answer) return;
      const { data } = answer;
      show({
        uuid: data?.bookUuid || String(bookId),
        id: data?.bookId,
        title: data?.bookTitle,
        author: data?.bookAuthor,
        cover_url: data?.bookCover,
        current_milestone: data?.current_milestone,
      });
    },
    remove: async () => {
      const isGone = await send(() => salons.removeBook(salon), { done: 'Livre en cours retiré.' });
      if (isGone) show(null);
    },
  };
}

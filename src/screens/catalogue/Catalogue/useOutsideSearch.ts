import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { books, type ExternalBook } from '../../../api/books';
import { outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage } from '../../../api/client/errors';
import { answerOrThrow } from '../../../api/client/queryClient';
import { searchMisses } from '../../../api/searchMisses';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useFailureToast } from '../../../hooks/useSend';

const MIN_TEXT_LENGTH = 2;

const folded = (text?: string | null) => (text ?? '').trim().toLowerCase();

/** One mark is the ISBN, the other title and author: two results that share a mark are the same book. */
function marksOf({ isbn, title, author }: ExternalBook): string[] {
  const marks = [isbn && `isbn|${isbn}`, title && `title|${folded(title)}|${folded(author)}`];
  return marks.filter((mark): mark is string => !!mark);
}

const LOST = 'Erreur lors du chargement.';

export function useOutsideSearch(text: string, isWanted: boolean) {
  const search = useQuery({
    queryKey: ['external', text],
    queryFn: async () => (await answerOrThrow(() => books.searchExternal(text), LOST)).data ?? [],
    enabled: isWanted && text.length >= MIN_TEXT_LENGTH,
    retry: false,
    networkMode: 'always',
  });
  return {
    results: search.data ?? [],
    failure: search.error && apiErrorMessage(search.error),
    retry: () => void search.refetch(),
    isSearching: search.isFetching,
    hasSearched: search.isFetched,
  };
}

export function useAddToWishlist(text: string) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [added, setAdded] = useState<ReadonlySet<string>>(() => new Set());
  const [isAdding, run] = useBusy();

  const add = async (found: ExternalBook) => {
    const answer = await outcomeOf(searchMisses.add(text, found));
    if (answer instanceof Error) {
      tellFailure(answer, { failure: () => 'Action indisponible pour le moment' });
      return;
    }
    const { success, code, message } = answer;
    const isKnown = code === 'DEDUPLICATED' || /déjà|already/i.test(message ?? '');
    if (success || isKnown) setAdded((marks) => new Set([...marks, ...marksOf(found)]));
    if (success) showToast('Ajouté à votre wishlist');
    else if (isKnown) showToast('Ce livre est déjà dans votre wishlist', 'info');
    else showToast(message || "Erreur lors de l'ajout à la wishlist", 'error');
  };

  return {
    isAdding,
    isAdded: (found: ExternalBook) => marksOf(found).some((mark) => added.has(mark)),
    add: (found: ExternalBook) => void run(() => add(found)),
  };
}

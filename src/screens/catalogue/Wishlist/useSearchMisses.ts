import type { ApiResponse } from '../../../api/client/api';
import { answerOrThrow } from '../../../api/client/queryClient';
import { searchMisses, type SearchMiss } from '../../../api/searchMisses';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { isRequested } from './missTexts';

/** After a lost answer or a refusal the change may have been made all the same: the list tells. */
async function checkedByList(
  change: Promise<ApiResponse>,
  isMade: (misses: SearchMiss[]) => boolean,
): Promise<ApiResponse> {
  try {
    return await change;
  } catch (error) {
    const { success, data } = await searchMisses.list().catch(() => ({ success: false, data: [] }));
    if (success && isMade(data ?? [])) return { success };
    throw error;
  }
}

export function useSearchMisses() {
  const { showToast } = useToast();
  const removal = useSend();
  const request = useSend();
  const list = usePaginatedList({
    key: ['search misses'],
    fetcher: searchMisses.list,
    pageSize: Infinity,
    freshFor: 0,
    shows: ['wishes'],
  });

  const remove = async ({ id }: SearchMiss) => {
    const change = () =>
      checkedByList(
        answerOrThrow(() => searchMisses.remove(id), 'Erreur'),
        (misses) => misses.every((miss) => miss.id !== id),
      );
    const done = 'Supprimé de votre wishlist';
    if (await removal.send(change, { key: String(id), done })) {
      list.change((misses) => misses.filter((miss) => miss.id !== id));
    }
  };

  const askToRemove = (miss: SearchMiss) => {
    const confirm = () => {
      if (!removal.isBusy()) void remove(miss);
    };
    ask(
      'Supprimer de la wishlist ?',
      `La recherche « ${miss.query} » sera retirée de votre wishlist.`,
      { yes: 'Supprimer', onYes: confirm, isDestructive: true, by: 'phone' },
    );
  };

  /** Asks the administrators to catalogue the book. */
  const convert = async ({ id }: SearchMiss) => {
    if (request.isBusy()) return;
    const change = () =>
      checkedByList(searchMisses.convert(id), (misses) =>
        misses.some((miss) => miss.id === id && isRequested(miss)),
      );
    const failure = () => 'Action indisponible pour le moment';
    const answer = await request.send(change, { key: String(id), failure });
    if (!answer) return;
    showToast(answer.message || 'Demande de catalogage envoyée');
    const requested = { status: 'pending', converted: true };
    list.change((misses) =>
      misses.map((miss) => (miss.id === id ? { ...miss, ...requested } : miss)),
    );
  };

  return {
    list,
    askToRemove,
    isRemoving: ({ id }: SearchMiss) => removal.isBusy(String(id)),
    convert,
    isConverting: ({ id }: SearchMiss) => request.isBusy(String(id)),
  };
}

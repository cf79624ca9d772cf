import { searchMisses, type SearchMiss } from '../../../api/searchMisses';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';

export function useSearchMisses() {
  const { showToast } = useToast();
  const removal = useSend();
  const request = useSend();
  const list = usePaginatedList({
    key: ['search misses'],
    fetcher: searchMisses.list,
    pageSize: Infinity,
    shows: ['wishes'],
  });

  const remove = async ({ id }: SearchMiss) => {
    const done = 'Supprimé de votre wishlist';
    if (await removal.send(() => searchMisses.remove(id), { key: String(id), done })) {
      list.change((misses) => misses.filter((miss) => miss.id !== id));
    }
  };

  const askToRemove = (miss: SearchMiss) =>
    ask(
      'Supprimer de la wishlist ?',
      `La recherche « ${miss.query} » sera retirée de votre wishlist.`,
      { yes: 'Supprimer', onYes: () => void remove(miss), isDestructive: true, by: 'phone' },
    );

  /** Asks the administrators to catalogue the book. */
  const convert = async ({ id }: SearchMiss) => {
    const answer = await request.send(() => searchMisses.convert(id), {
      key: String(id),
      failure: () => 'Action indisponible pour le moment',
    });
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

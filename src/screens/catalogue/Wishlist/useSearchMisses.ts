import { useState } from 'react';

import { searchMisses, type SearchMiss } from '../../../api/searchMisses';
import { useToast } from '../../../feedback/ToastProvider';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { alert } from '../../../platform/alert';
import { isRequested } from './missTexts';

/** The member's searches without result, and what can be done with each. */
export function useSearchMisses() {
  const { showToast } = useToast();
  const [misses, setMisses] = useState<SearchMiss[]>([]);
  const [isLoading, setLoading] = useState(true);
  const [isRefreshing, setRefreshing] = useState(false);
  const [removingId, setRemovingId] = useState<number | null>(null);
  const [convertingId, setConvertingId] = useState<number | null>(null);

  const load = async () => {
    const answer = await searchMisses.list().catch(() => null);
    setMisses(answer?.success && Array.isArray(answer.data) ? answer.data : []);
    setLoading(false);
  };
  useOnFocus(() => void load());

  const refresh = async () => {
    setRefreshing(true);
    await load();
    setRefreshing(false);
  };

  const remove = async (id: number) => {
    setRemovingId(id);
    const answer = await searchMisses.remove(id).catch(() => null);
    if (answer?.success) {
      setMisses((known) => known.filter((miss) => miss.id !== id));
      showToast('Supprimé de votre wishlist', 'success');
    } else {
      showToast(answer ? answer.message || 'Erreur' : 'Erreur réseau', 'error');
    }
    setRemovingId(null);
  };

  const askToRemove = ({ id, query }: SearchMiss) => {
    const confirm = () => {
      if (removingId === null) void remove(id);
    };
    alert(
      'Supprimer de la wishlist ?',
      `La recherche « ${query} » sera retirée de votre wishlist.`,
      [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Supprimer', style: 'destructive', onPress: confirm },
      ],
    );
  };

  const convert = async (miss: SearchMiss) => {
    if (convertingId !== null || isRequested(miss)) return;
    setConvertingId(miss.id);
    const answer = await searchMisses.convert(miss.id).catch(() => null);
    if (answer?.success) {
      const requested = { status: 'pending', converted: true };
      setMisses((known) =>
        known.map((each) => (each.id === miss.id ? { ...each, ...requested } : each)),
      );
      showToast(answer.message || 'Demande de catalogage envoyée', 'success');
    } else {
      const failure = answer ? answer.message || 'Erreur' : 'Action indisponible pour le moment';
      showToast(failure, 'error');
    }
    setConvertingId(null);
  };

  return {
    misses,
    isLoading,
    isRefreshing,
    refresh,
    removingId,
    askToRemove,
    convertingId,
    convert,
  };
}

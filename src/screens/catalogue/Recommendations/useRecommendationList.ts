import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { apiErrorMessage } from '../../../api/errors';
import { recommendations, type Recommendation } from '../../../api/recommendations';
import { useToast } from '../../../feedback/ToastProvider';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { haptic } from '../../../utils/haptic';

type Answer = ApiResponse<Recommendation[]>;

interface Loaded {
  rows: Recommendation[];
  error: string | null;
}

const rowsOf = ({ data }: Answer) => (Array.isArray(data) ? data : []);

async function askForRows(): Promise<Loaded> {
  try {
    const answer = await recommendations.list();
    if (answer.success) return { rows: rowsOf(answer), error: null };
    const error = answer.message || 'Impossible de charger vos recommandations.';
    return { rows: [], error };
  } catch {
    return { rows: [], error: 'Erreur réseau. Vérifiez votre connexion puis réessayez.' };
  }
}

/** The member's recommendations. What is shown stays until the next answer takes its place. */
export function useRecommendationList() {
  const { showToast } = useToast();
  const [{ rows, error }, setLoaded] = useState<Loaded>({ rows: [], error: null });
  const [isLoading, setLoading] = useState(true);
  const [isRefreshing, setRefreshing] = useState(false);
  const [isRecomputing, setRecomputing] = useState(false);

  const load = async () => {
    setLoaded(await askForRows());
    setLoading(false);
    setRefreshing(false);
  };
  useOnFocus(() => void load());

  const fail = (message: string, toast: string) => {
    setLoaded((kept) => ({ ...kept, error: message }));
    showToast(toast, 'error');
  };
  const { mutate } = useMutation({
    mutationFn: recommendations.recompute,
    networkMode: 'always',
  });
  const recompute = () => {
    if (isRecomputing) return;
    setRecomputing(true);
    void haptic('light');
    // Given here and not above, these are left out once the page has closed.
    mutate(undefined, {
      onSuccess: (answer) => {
        if (!answer.success) {
          fail(answer.message || "Échec de l'actualisation", "Échec de l'actualisation");
          return;
        }
        setLoaded({ rows: rowsOf(answer), error: null });
        showToast('Recommandations actualisées', 'success');
      },
      onError: ({ message }) =>
        fail(message ? apiErrorMessage({ message }) : 'Erreur réseau', 'Erreur réseau'),
      onSettled: () => setRecomputing(false),
    });
  };

  return {
    rows,
    error,
    isLoading,
    isRefreshing,
    isRecomputing,
    recompute,
    retry: () => {
      setLoading(true);
      void load();
    },
    refresh: () => {
      setRefreshing(true);
      void load();
    },
  };
}

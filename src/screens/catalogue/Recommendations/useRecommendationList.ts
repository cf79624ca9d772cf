import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';

import { apiErrorMessage } from '../../../api/client/errors';
import { recommendations } from '../../../api/recommendations';
import { useToast } from '../../../feedback/useToast';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { failureText } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';

export function useRecommendationList() {
  const { showToast } = useToast();
  const [isRecomputing, setRecomputing] = useState(false);
  /** Why the last recomputation failed. Shown in place of the list until that is loaded again. */
  const [refusal, setRefusal] = useState<string | null>(null);
  const list = usePaginatedList({
    key: ['my recommendations'],
    fetcher: recommendations.list,
    pageSize: Infinity,
    keyOf: (recommendation) => recommendation.book_uuid,
    refusal: 'Impossible de charger vos recommandations.',
    failure: () => 'Erreur réseau. Vérifiez votre connexion puis réessayez.',
  });
  useOnFocus(() => setRefusal(null));

  const fail = (message: string, toast: string) => {
    setRefusal(message);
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
    // Callbacks of `mutate`, unlike those of `useMutation`, are not called once the page has closed.
    mutate(undefined, {
      onSuccess: ({ success, data, message }) => {
        if (!success) {
          fail(message || "Échec de l'actualisation", "Échec de l'actualisation");
          return;
        }
        setRefusal(null);
        if (list.error) list.reset();
        else list.change(() => data ?? []);
        showToast('Recommandations actualisées');
      },
      onError: (error) => fail(apiErrorMessage(error), failureText(error)),
      onSettled: () => setRecomputing(false),
    });
  };

  const error = refusal ?? list.error;
  return {
    list: {
      ...list,
      data: refusal ? [] : list.data,
      error,
      reset: () => {
        setRefusal(null);
        list.reset();
      },
    },
    isRecomputing,
    recompute,
  };
}

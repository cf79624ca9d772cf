import { useEffect, useEffectEvent } from 'react';

import { RefusedError } from '../../../api/client/errors';
import { useToast } from '../../../feedback/useToast';

/** Tells why a page has not loaded: what the service said, or that no answer came. */
export function useLoadFailureToast(error: Error | null) {
  const { showToast } = useToast();
  const tell = useEffectEvent((reason: Error) =>
    showToast(reason instanceof RefusedError ? reason.message : 'Erreur de chargement', 'error'),
  );
  useEffect(() => {
    if (error) tell(error);
  }, [error]);
}

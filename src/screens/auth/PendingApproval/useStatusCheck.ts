import { useEffect, useEffectEvent, useState } from 'react';

import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';

/** Asks at once whether the account is approved. */
export function useStatusCheck() {
  const { refreshUser } = useAuth();
  const { showToast } = useToast();
  const [isChecking, setChecking] = useState(false);
  const [result, setResult] = useState<{ isReloaded: boolean } | null>(null);

  const check = async () => {
    setChecking(true);
    setResult({ isReloaded: await refreshUser().catch(() => false) });
    setChecking(false);
  };

  // Told by the page that is left: an approval has replaced it by then, and needs no words.
  const tell = useEffectEvent(({ isReloaded }: { isReloaded: boolean }) =>
    isReloaded
      ? showToast('Statut vérifié — votre compte est toujours en attente.', 'info')
      : showToast('Vérification impossible. Réessayez plus tard.', 'error'),
  );
  useEffect(() => {
    if (result) tell(result);
  }, [result]);

  return { isChecking, check };
}

import { useEffect, useEffectEvent, useState } from 'react';

import { useToast } from '../../../feedback/ToastProvider';

const AGAIN_AFTER = 100;
/** A message that is not there by then is older than those that are loaded. */
const ATTEMPTS = 12;
const HIGHLIGHTED_FOR = 5000;

interface Options {
  wanted: { uuid: string } | null;
  isLoading: boolean;
  /** Brings the message into view: true once it stands in the list. */
  show: (uuid: string) => boolean;
}

/** Leads to a message as soon as it is there, and gives the key of the one to highlight. */
export function useShowMessage({ wanted, isLoading, show }: Options): string | null {
  const { showToast } = useToast();
  const [shown, setShown] = useState<{ uuid: string } | null>(null);

  const attempt = useEffectEvent((target: { uuid: string }) => {
    if (!show(target.uuid)) return isLoading ? 'waiting' : 'missing';
    setShown({ uuid: target.uuid });
    return 'shown';
  });
  const onMissing = useEffectEvent(() =>
    showToast('Message plus ancien — scrollez pour le retrouver.'),
  );
  useEffect(() => {
    if (!wanted) return;
    let missed = 0;
    let timer = setTimeout(function look() {
      const outcome = attempt(wanted);
      if (outcome === 'shown') return;
      // A slow network does not count.
      if (outcome === 'missing') missed += 1;
      if (missed === ATTEMPTS) onMissing();
      else timer = setTimeout(look, AGAIN_AFTER);
    }, AGAIN_AFTER);
    return () => clearTimeout(timer);
  }, [wanted]);

  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setShown(null), HIGHLIGHTED_FOR);
    return () => clearTimeout(timer);
  }, [shown]);

  return shown?.uuid ?? null;
}

import { useEffect, useEffectEvent, useState } from 'react';

import { isRateLimit } from '../../../api/client/errors';
import { useToast } from '../../../feedback/useToast';
import { useLanguage } from '../../../i18n/LanguageProvider';

const PAUSE_SECONDS = 5;

/** After "too many requests", counts down the seconds until `onOver` asks the service again. */
export function useRateLimitPause(error: Error | null, onOver: () => void): number {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const [refusal, setRefusal] = useState<Error | null>(null);
  const [secondsLeft, setSecondsLeft] = useState(0);
  if (error && error !== refusal && isRateLimit(error)) {
    setRefusal(error);
    setSecondsLeft(PAUSE_SECONDS);
  }

  const announce = useEffectEvent(() => showToast(t('catalogue.rate_limited_toast'), 'error'));
  useEffect(() => {
    if (refusal) announce();
  }, [refusal]);

  const end = useEffectEvent(onOver);
  useEffect(() => {
    if (secondsLeft === 0) return;
    const timer = setTimeout(() => {
      setSecondsLeft(secondsLeft - 1);
      if (secondsLeft === 1) end();
    }, 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);
  return secondsLeft;
}

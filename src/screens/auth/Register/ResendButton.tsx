import { useEffect, useState } from 'react';

import { OutlineButton } from '../../../components/buttons/OutlineButton';

const WAIT = 60_000;

/** The seconds left to wait. They also pass while the member is away, reading the message. */
function useSecondsLeft(sentAt: number): number {
  const [now, setNow] = useState(() => Date.now());
  const left = Math.max(0, Math.ceil((sentAt + WAIT - Math.max(now, sentAt)) / 1000));
  const isWaiting = left > 0;

  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isWaiting, sentAt]);

  return left;
}

interface Props {
  /** When the last message left. */
  sentAt: number;
  isResending: boolean;
  onPress: () => unknown;
}

export function ResendButton({ sentAt, isResending, onPress }: Props) {
  const left = useSecondsLeft(sentAt);
  const wait = left > 0 && ` — disponible dans ${left} secondes`;
  return (
    <OutlineButton
      label={wait ? `Renvoyer dans ${left}s` : 'Renvoyer le SMS'}
      accessibilityLabel={`Renvoyer le code par SMS${wait || ''}`}
      disabled={left > 0 || isResending}
      onPress={onPress}
    />
  );
}

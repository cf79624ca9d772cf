import { useEffect, useEffectEvent, useState } from 'react';

import { failureOf } from '../../../api/errors';
import { friends } from '../../../api/friends';
import { messages } from '../../../api/messages';
import { useOnlineStatus } from '../../../hooks/useOnlineStatus';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';

/** Whether this member may write to the other one; `undefined` while the service has not said. */
export function useMessaging(userUuid: string, knownName = '') {
  const isOnline = useOnlineStatus();
  const [refusal, setRefusal] = useState<string | null>(null);
  const [isRequested, setRequested] = useState(false);
  const { send, isBusy } = useSend();
  const { data, error, retry } = useRecord(
    ['messaging allowed', userUuid],
    () => messages.status(userUuid),
    // Whoever opens the app without a connection can write, too: the text waits.
    { keep: { name: 'messaging_allowed', key: userUuid } },
  );

  // A link names the member by their key alone.
  const userName = knownName || data?.otherName || '';
  const isUnknown = !data && !!error;
  const onOnline = useEffectEvent(() => isUnknown && retry());
  useEffect(() => {
    if (isOnline) onOnline();
  }, [isOnline]);

  const isForbidden = !data && !!error && failureOf(error) === 'forbidden';
  const isStranger = data?.canMessage === false;
  const request = async () => {
    const answer = await send(() => friends.request(userUuid), {
      refusal: "Impossible d'envoyer la demande.",
      failure: (failed) => {
        void haptic('error');
        return failureOf(failed) === 'cut' ? 'Erreur réseau.' : (failed as Error).message;
      },
    });
    if (!answer) return;
    void haptic('success');
    setRequested(true);
    setRefusal(
      `Demande d'ami envoyée à ${userName}. Vous pourrez échanger dès qu'elle aura accepté.`,
    );
  };

  return {
    userName,
    canWrite: refusal !== null || isForbidden ? false : data?.canMessage,
    /** Why not. */
    reason:
      refusal ??
      (isStranger ? `Vous devez être ami avec ${data.otherName} pour envoyer des messages.` : ''),
    refuse: setRefusal,
    request: () => void request(),
    isRequesting: isBusy(),
    isRequested,
  };
}

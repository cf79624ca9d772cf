import { useEffect, useEffectEvent, useState } from 'react';

import { failureOf } from '../../../api/errors';
import { friends } from '../../../api/friends';
import { messages } from '../../../api/messages';
import { useOnlineStatus } from '../../../hooks/useOnlineStatus';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';

const ASK_AGAIN = 8000;

/** Whether this member may write to the other one; `undefined` while the service has not said. */
export function useMessaging(userUuid: string, knownName = '') {
  const isOnline = useOnlineStatus();
  const [refusal, setRefusal] = useState<string | null>(null);
  const [isRequested, setRequested] = useState(false);
  const { send, isBusy } = useSend();
  const { data, news, error, retry } = useRecord(
    ['messaging allowed', userUuid],
    () => messages.status(userUuid),
    {
      // An accepted request opens the conversation.
      shows: ['friends'],
      // Whoever opens the app without a connection can write, too: the text waits.
      keep: { name: 'messaging_allowed', key: userUuid },
    },
  );

  // Whoever is writing goes on: only a refused message closes the conversation.
  const [isOpen, setOpen] = useState(false);
  if (news?.canMessage && !isOpen) setOpen(true);

  // A link names the member by their key alone.
  const userName = knownName || data?.otherName || '';
  const isUnknown = !data && !!error && ['cut', 'busy'].includes(failureOf(error));
  const onOnline = useEffectEvent(() => isUnknown && retry());
  useEffect(() => {
    if (isOnline) onOnline();
  }, [isOnline]);
  // Nor does every network that gives no answer count as none.
  const askAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!isOnline || !isUnknown) return;
    const timer = setTimeout(() => askAgain(), ASK_AGAIN);
    return () => clearTimeout(timer);
  }, [isOnline, isUnknown]);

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
  };
  const whyNot =
    refusal ??
    (isStranger ? `Vous devez être ami avec ${data.otherName} pour envoyer des messages.` : '');

  return {
    userName,
    canWrite: refusal !== null || isForbidden ? false : isOpen || data?.canMessage,
    /** Why not. */
    reason: isRequested
      ? `Demande d'ami envoyée à ${userName}. Vous pourrez échanger dès qu'elle aura accepté.`
      : whyNot,
    refuse: (reason: string) => {
      setRefusal(reason);
      setRequested(false);
    },
    request: () => void request(),
    isRequesting: isBusy(),
    isRequested,
  };
}

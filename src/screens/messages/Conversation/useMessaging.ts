import { useState } from 'react';

import { failureOf, isForbidden } from '../../../api/client/errors';
import { friends } from '../../../api/friends';
import { messages } from '../../../api/messages';
import type { RootParams } from '../../../app/navigation/params';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';

type Opening = Pick<RootParams['Conversation'], 'userName'>;

export function useMessaging(userUuid: string, { userName: knownName = '' }: Opening) {
  const [refusal, setRefusal] = useState<string | null>(null);
  const [request, setRequest] = useState<{ before: unknown } | null>(null);
  const { send, isBusy } = useSend();
  const { data, answer, error, isLoading, retry } = useRecord(
    ['messaging allowed', userUuid],
    () => messages.status(userUuid),
    {
      shows: ['friends'],
      // Lets members write without a connection too: the text is sent later.
      keep: { name: 'messaging_allowed', key: userUuid },
    },
  );

  const isRestricted = !data && isForbidden(error);
  const isStranger = data?.canMessage === false;
  // Once open, the conversation closes only when a message is refused: nobody is cut off while typing.
  const [isOpen, setOpen] = useState(false);
  if (!isLoading && !isRestricted && !isStranger && !isOpen) setOpen(true);

  // After a refused message and a friend request, a later answer tells that the other member has accepted.
  if (request && refusal !== null && answer !== request.before && data?.canMessage) {
    setRefusal(null);
    setRequest(null);
  }

  // Links bring the other member's uuid without the name.
  const userName = knownName || data?.otherName || '';
  const ask = async () => {
    const isSent = await send(() => friends.request(userUuid), {
      refusal: "Impossible d'envoyer la demande.",
      failure: (failed) => {
        void haptic('error');
        return failureOf(failed) === 'cut' ? 'Erreur réseau.' : (failed as Error).message;
      },
    });
    if (!isSent) return;
    void haptic('success');
    setRequest({ before: answer });
    // She may have asked already.
    retry();
  };
  const obstacle =
    refusal ??
    (isStranger ? `Vous devez être ami avec ${data.otherName} pour envoyer des messages.` : '');

  return {
    userName,
    /** Undefined until the service has answered. */
    canWrite: refusal === null && (isOpen || (isLoading ? undefined : false)),
    reason: request
      ? `Demande d'ami envoyée à ${userName}. Vous pourrez échanger dès qu'elle aura accepté.`
      : obstacle,
    refuse: (reason: string) => {
      setRefusal(reason);
      setRequest(null);
    },
    request: () => void ask(),
    isRequesting: isBusy(),
    isRequested: !!request,
  };
}

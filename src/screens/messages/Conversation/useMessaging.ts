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
  const [isRequested, setRequested] = useState(false);
  const { send, isBusy } = useSend();
  const { data, error, isLoading, isFetching } = useRecord(
    ['messaging allowed', userUuid],
    () => messages.status(userUuid),
    {
      shows: ['friends'],
      // Lets members write without a connection too: the text is sent later.
      storeAs: { name: 'messaging_allowed', key: userUuid },
    },
  );

  const isStranger = data?.canMessage === false;
  const isRefused = refusal !== null || isStranger || (!data && isForbidden(error));
  // The answer of the last visit comes first: the two members may have become friends since.
  const [isAnswered, setAnswered] = useState(false);
  if (!isAnswered && !isFetching) setAnswered(true);
  // After a failed request, asking again must not close the field while the member types.
  const [isOpen, setOpen] = useState(false);
  if (!isLoading && !isRefused && !isOpen) setOpen(true);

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
    setRequested(true);
  };
  const obstacle =
    refusal ??
    (isStranger ? `Vous devez être ami avec ${data.otherName} pour envoyer des messages.` : '');

  return {
    userName,
    /** Undefined while unknown. */
    canWrite: isRefused && isAnswered ? false : (isOpen && !isRefused) || undefined,
    reason: isRequested
      ? `Demande d'ami envoyée à ${userName}. Vous pourrez échanger dès qu'elle aura accepté.`
      : obstacle,
    refuse: (reason: string) => {
      setRefusal(reason);
      setRequested(false);
    },
    request: () => void ask(),
    isRequesting: isBusy(),
    isRequested,
  };
}

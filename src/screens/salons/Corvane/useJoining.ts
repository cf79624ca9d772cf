import { useState } from 'react';

import { salons, type Salon } from '../../../api/salons';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';

/** A private salon passes the request on to its creator. Whether the service calls that a success or a refusal varies. */
async function join(salon: Salon) {
  const answer = await salons.join(salon);
  const isRequested = answer.code === 'JOIN_REQUEST_SENT';
  return { ...answer, success: answer.success || isRequested, isRequested };
}

/** The service does not tell which salons the member has asked to join: the page remembers them. */
export function useJoining(joined: ReadonlySet<string>) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [requested, setRequested] = useState<string[]>([]);
  if (requested.some((uuid) => joined.has(uuid))) {
    setRequested(requested.filter((uuid) => !joined.has(uuid)));
  }

  const ask = async (salon: Salon) => {
    const { uuid, name } = salon;
    const answer = await send(() => join(salon), { key: uuid, failure: () => 'Erreur réseau' });
    if (!answer) return;
    if (!answer.isRequested) {
      showToast(`Vous avez rejoint « ${name} »`);
      return;
    }
    setRequested((known) => [...known, uuid]);
    showToast(
      answer.message ||
        `Votre demande d'accès à « ${name} » a été envoyée au créateur du salon. Vous serez notifié dès qu'elle sera acceptée.`,
      'info',
    );
  };
  return { ask, isAsking: isBusy, isRequested: (uuid: string) => requested.includes(uuid) };
}

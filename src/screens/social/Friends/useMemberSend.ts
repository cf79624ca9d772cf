import type { ApiResponse } from '../../../api/client/api';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';

/** For lists of members: shows the service's answer. */
export function useMemberSend() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();

  return {
    /** `done` is shown when the service's answer has no text, or was lost. */
    send: async (uuid: string, change: () => Promise<ApiResponse>, done: string) => {
      const answer = await send(change, { key: uuid, failure: () => 'Erreur réseau' });
      if (answer) showToast(answer.message || done);
      return answer !== null;
    },
    isBusy,
  };
}

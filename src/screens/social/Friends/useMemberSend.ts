import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';

const TEXTS = { failure: () => 'Erreur réseau' };

/**
 * For lists of members: sends one change at a time, and shows the service's answer. Presses on other
 * rows are ignored meanwhile.
 */
export function useMemberSend() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [member, setMember] = useState('');

  return {
    /** `done` is shown when the service's answer has no text, or was lost. */
    send: async (uuid: string, change: () => Promise<ApiResponse>, done: string) => {
      const answer = await send(() => {
        setMember(uuid);
        return change();
      }, TEXTS);
      if (answer) showToast(answer.message || done);
      return answer !== null;
    },
    /** For one member, or for any. */
    isBusy: (uuid?: string) => isBusy() && (uuid === undefined || uuid === member),
  };
}

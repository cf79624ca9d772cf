import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';

const TEXTS = { failure: () => 'Erreur réseau' };

/**
 * Sends for one member of a list at a time, and says what the service says to it. What is pressed on
 * another row meanwhile is ignored.
 */
export function useMemberSend() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [member, setMember] = useState('');

  return {
    /** Tells whether it was done; `done` is said where the service says nothing. */
    send: async (uuid: string, change: () => Promise<ApiResponse>, done = ''): Promise<boolean> => {
      const answer = await send(() => {
        setMember(uuid);
        return change();
      }, TEXTS);
      const text = answer && (answer.message || done);
      if (text) showToast(text);
      return answer !== null;
    },
    /** For this member, or for any. */
    isBusy: (uuid?: string) => isBusy() && (uuid === undefined || uuid === member),
  };
}

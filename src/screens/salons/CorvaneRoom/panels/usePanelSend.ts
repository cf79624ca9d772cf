import type { ApiResponse } from '../../../../api/client';
import { useSend } from '../../../../hooks/useSend';
import { haptic } from '../../../../utils/haptic';

async function felt<Answer extends ApiResponse>(change: () => Promise<Answer>): Promise<Answer> {
  let isDone = false;
  try {
    const answer = await change();
    isDone = answer.success;
    return answer;
  } finally {
    void haptic(isDone ? 'success' : 'error');
  }
}

/** `useSend` for the panels of a room, where each outcome is also felt. */
export function usePanelSend() {
  const { send, isBusy } = useSend();
  const sendFelt: typeof send = (change, options) => send(() => felt(change), options);
  return { send: sendFelt, isBusy };
}

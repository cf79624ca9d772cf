import { tellChanged } from '../../../../api/changes';
import type { ApiResponse } from '../../../../api/client';
import { useSend } from '../../../../hooks/useSend';
import { haptic } from '../../../../utils/haptic';

/** `useSend` for the panels of a room: each outcome is also felt. */
export function usePanelSend(salon: string) {
  const { send, isBusy } = useSend();

  async function felt<Answer extends ApiResponse>(change: () => Promise<Answer>): Promise<Answer> {
    let isDone = false;
    try {
      const answer = await change();
      isDone = answer.success;
      return answer;
    } finally {
      void haptic(isDone ? 'success' : 'error');
      // Refused for what others have done, or done although its answer was lost.
      if (!isDone) tellChanged(`salons ${salon}`);
    }
  }
  const sendFelt: typeof send = (change, options) => send(() => felt(change), options);
  return { send: sendFelt, isBusy };
}

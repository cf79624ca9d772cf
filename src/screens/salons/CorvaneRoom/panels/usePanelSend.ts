import type { ApiResponse } from '../../../../api/client/api';
import { tellChanged } from '../../../../api/client/changes';
import { useSend } from '../../../../hooks/useSend';
import { haptic } from '../../../../utils/haptic';

export function usePanelSend(salon: string) {
  const { send, isBusy } = useSend();

  async function withHaptic<Answer extends ApiResponse>(change: () => Promise<Answer>): Promise<Answer> {
    let isDone = false;
    try {
      const answer = await change();
      isDone = answer.success;
      return answer;
    } finally {
      void haptic(isDone ? 'success' : 'error');
      // Others may have changed the salon, or only the answer was lost: load it again.
      if (!isDone) tellChanged(`salons ${salon}`);
    }
  }
  const sendWithHaptic: typeof send = (change, options) => send(() => withHaptic(change), options);
  return { send: sendWithHaptic, isBusy };
}

import type { ApiResponse } from '../../../../api/client/api';
import { isDone, outcomeOf } from '../../../../api/client/attempt';
import { tellChanged } from '../../../../api/client/reloads';
import { useSend } from '../../../../hooks/useSend';
import { haptic } from '../../../../utils/haptic';

export function usePanelSend(salon: string) {
  const { send, isBusy } = useSend();

  async function withHaptic<Answer extends ApiResponse>(
    change: () => Promise<Answer>,
  ): Promise<Answer> {
    const outcome = await outcomeOf(change());
    void haptic(isDone(outcome) ? 'success' : 'error');
    // Others may have changed the salon, or only the answer was lost: load it again.
    if (!isDone(outcome)) tellChanged(`salons ${salon}`);
    if (outcome instanceof Error) throw outcome;
    return outcome;
  }
  const sendWithHaptic: typeof send = (change, options) => send(() => withHaptic(change), options);
  return { send: sendWithHaptic, isBusy };
}

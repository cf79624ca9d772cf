import type { ApiResponse } from '../../../api/client/api';
import { outcomeOf } from '../../../api/client/attempt';
import { useBusyKey } from '../../../hooks/useBusy';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { alert } from '../../../platform/device/alert';

/**
 * Sends an administrator's decision about other members' loans. A refusal stands in a dialog, which stays
 * until it is read. Gives the answer, or null when the decision was not carried out.
 */
export function useDecision() {
  const { t } = useLanguage();
  const [busyKey, run] = useBusyKey();
  const decide = async <Answer extends ApiResponse>(
    key: string,
    change: () => Promise<Answer>,
    failure: (error: unknown) => string,
  ): Promise<Answer | null> => {
    let done: Answer | null = null;
    await run(key, async () => {
      const answer = await outcomeOf(change());
      if (answer instanceof Error) {
        alert(t('admin.common.error'), failure(answer) || t('admin.common.networkError'));
      } else if (answer.success) done = answer;
      else alert(t('admin.common.error'), answer.message || t('admin.common.error'));
    });
    return done;
  };
  return { decide, busyKey };
}

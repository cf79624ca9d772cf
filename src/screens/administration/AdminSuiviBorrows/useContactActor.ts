import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { openConversationSafely } from '../../../utils/conversations';

/** Opens the conversation with a member, with a text to begin with; it is not sent by itself. */
export function useContactActor() {
  const { t } = useLanguage();
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const isStillHere = useStillHere();
  return (uuid?: string | null, name?: string | null, prefillMessage?: string) => {
    if (!uuid) {
      showToast(t('suivi.contactUnavailable'), 'error');
      return;
    }
    const open: typeof navigation.navigate = (...route: unknown[]) => {
      if (isStillHere()) (navigation.navigate as (...to: unknown[]) => void)(...route);
    };
    void openConversationSafely({ navigate: open }, uuid, name, showToast, {
      ...(prefillMessage && { prefillMessage }),
    });
  };
}

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { type ConversationNavigation, openConversationSafely } from '../../../utils/conversations';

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
    // Whether one may write takes a while to learn.
    const toConversation = {
      navigate: (...to: Parameters<ConversationNavigation['navigate']>) => {
        if (isStillHere()) navigation.navigate(...to);
      },
    };
    void openConversationSafely(toConversation, uuid, name, showToast, {
      ...(prefillMessage && { prefillMessage }),
    });
  };
}

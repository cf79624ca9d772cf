import { useNavigation } from '@react-navigation/native';

import { useToast } from '../../../feedback/useToast';
import { type ConversationNavigation, openConversationSafely } from '../../../hooks/conversations';
import { useStillHere } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';

export function useContactActor() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { showToast } = useToast();
  const isStillHere = useStillHere();
  return (uuid?: string | null, name?: string | null, prefillMessage?: string) => {
    if (!uuid) {
      showToast(t('suivi.contactUnavailable'), 'error');
      return;
    }
    // The service is asked first whether members may write to each other; this page may be left meanwhile.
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

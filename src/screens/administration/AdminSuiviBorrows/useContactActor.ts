import { useNavigation } from '@react-navigation/native';

import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { useLanguage } from '../../../i18n/LanguageProvider';

export function useContactActor() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { showToast } = useToast();
  return (uuid?: string | null, name?: string | null, prefillMessage?: string) => {
    if (!uuid) {
      showToast(t('suivi.contactUnavailable'), 'error');
      return;
    }
    void openConversationSafely(navigation, uuid, name, showToast, {
      ...(prefillMessage && { prefillMessage }),
    });
  };
}

import { useNavigation } from '@react-navigation/native';

import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { haptic } from '../../../utils/haptic';

export interface Letter {
  userUuid?: string | null;
  name: string;
  bookUuid?: string | null;
  message?: string;
}

/** Lender and borrower need not be friends to write to each other. */
export function useWriteAboutBook() {
  const navigation = useNavigation();
  const { showToast } = useToast();
  return ({ userUuid, name, bookUuid, message }: Letter) => {
    void haptic('light');
    void openConversationSafely(navigation, userUuid, name, showToast, {
      skipFriendCheck: true,
      bookUuid: bookUuid ?? undefined,
      prefillMessage: message,
    });
  };
}

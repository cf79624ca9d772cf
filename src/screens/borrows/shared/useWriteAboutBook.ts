import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { openConversationSafely } from '../../../utils/conversations';
import { haptic } from '../../../utils/haptic';

export interface Letter {
  userUuid?: string | null;
  name: string;
  bookUuid?: string | null;
  /** How the message begins. */
  message?: string;
}

/** Opens a conversation about a book. Lender and borrower need not be friends to write to each other. */
export function useWriteAboutBook() {
  const navigation = useAppNavigation();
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

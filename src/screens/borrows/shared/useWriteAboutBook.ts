import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { openConversationSafely } from '../../../utils/conversations';
import { haptic } from '../../../utils/haptic';
import type { OverlayState } from '../Borrows/useOverlay';

/** Whom to write to, about which book, and how the message begins. */
export interface Contact {
  userUuid: string;
  name: string;
  bookUuid?: string | null;
  message: string;
}

/** Writing to a member about a book that both have to do with: they need not be friends. */
export function useContact({ closeOverlay }: Pick<OverlayState, 'closeOverlay'>) {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  return ({ userUuid, name, bookUuid, message }: Contact) => {
    void haptic('light');
    closeOverlay();
    void openConversationSafely(navigation, userUuid, name, showToast, {
      skipFriendCheck: true,
      bookUuid: bookUuid ?? undefined,
      prefillMessage: message,
    });
  };
}

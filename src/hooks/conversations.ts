import { friends } from '../api/friends';
import { ask } from '../feedback/ask';
import { isPageCovered } from './overlayQueue';
import { failureText } from './useSend';

interface ConversationParams {
  userUuid: string;
  userName?: string;
  context?: 'book';
  bookUuid?: string;
  prefillMessage?: string;
}

interface ConversationNavigation {
  navigate: (route: 'Conversation', params: ConversationParams) => void;
  isFocused: () => boolean;
}

type ShowToast = (message: string, type?: string) => unknown;

interface Options {
  /** For loans and hand-overs: the two members share a book, and need not be friends. */
  skipFriendCheck?: boolean;
  bookUuid?: string;
  prefillMessage?: string;
}

export async function openConversationSafely(
  navigation: ConversationNavigation,
  userUuid: string | null | undefined,
  userName?: string | null,
  showToast?: ShowToast,
  { skipFriendCheck = false, bookUuid, prefillMessage }: Options = {},
): Promise<void> {
  if (!userUuid) {
    showToast?.('Utilisateur introuvable.', 'error');
    return;
  }
  const params: ConversationParams = {
    userUuid,
    ...(userName && { userName }),
    ...(prefillMessage && { prefillMessage }),
  };
  if (skipFriendCheck) {
    navigation.navigate('Conversation', {
      ...params,
      context: 'book',
      ...(bookUuid && { bookUuid }),
    });
    return;
  }
  const mayWrite = await mayWriteTo(userUuid);
  // A slow answer must not pull the member away from what they have opened meanwhile.
  if (!navigation.isFocused() || isPageCovered()) return;
  if (mayWrite) {
    navigation.navigate('Conversation', params);
    return;
  }
  ask(
    'Ami requis',
    `Vous devez être ami avec ${userName || 'cet utilisateur'} pour lui envoyer un message. Envoyer une demande d'ami ?`,
    { yes: 'Envoyer la demande', onYes: () => requestFriendship(userUuid, showToast), by: 'phone' },
  );
}

/** True if this check fails: the conversation's page says itself when the member may not write. */
async function mayWriteTo(userUuid: string): Promise<boolean> {
  try {
    const { success, data } = await friends.status(userUuid);
    if (!success) return true;
    const allowed = data?.messagingAllowed;
    return typeof allowed === 'boolean' ? allowed : data?.status === 'accepted';
  } catch {
    return true;
  }
}

async function requestFriendship(userUuid: string, showToast?: ShowToast): Promise<void> {
  const refusal = "Impossible d'envoyer la demande.";
  try {
    const { success, message } = await friends.request(userUuid);
    if (success) showToast?.('Demande envoyée', 'success');
    else showToast?.(message || refusal, 'error');
  } catch (error) {
    showToast?.(
      failureText(error, () => refusal),
      'error',
    );
  }
}

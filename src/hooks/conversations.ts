import { friends } from '../api/friends';
import { ask } from '../feedback/ask';

interface ConversationParams {
  userUuid: string;
  userName?: string;
  context?: 'book';
  bookUuid?: string;
  prefillMessage?: string;
}

export interface ConversationNavigation {
  navigate: (route: 'Conversation', params: ConversationParams) => void;
}

type ShowToast = (message: string, type?: string) => unknown;

interface Options {
  /** For a loan or a hand-over: the two members share a book. */
  skipFriendCheck?: boolean;
  bookUuid?: string;
  prefillMessage?: string;
}

/** Opens the conversation with a member, or offers to ask for their friendship first. */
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
  if (await mayWriteTo(userUuid)) {
    navigation.navigate('Conversation', params);
    return;
  }
  ask(
    'Ami requis',
    `Vous devez être ami avec ${userName || 'cet utilisateur'} pour lui envoyer un message. Envoyer une demande d'ami ?`,
    { yes: 'Envoyer la demande', onYes: () => requestFriendship(userUuid, showToast), by: 'phone' },
  );
}

/** When the service gives no answer the conversation opens: it has its own notice for strangers. */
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
  } catch {
    showToast?.(refusal, 'error');
  }
}

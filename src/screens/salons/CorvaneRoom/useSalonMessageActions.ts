import { isDone, outcomeOf } from '../../../api/client/attempt';
import { salons } from '../../../api/salons';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast } from '../../../hooks/useSend';
import { hasKey, isWaiting, serviceKey, withPress } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import type { RoomMessage } from './threads';
import type { SalonChat } from './useDiscussion';

export function useSalonMessageActions(
  salon: string,
  { change, inTurn, takeBack, loadNewest }: SalonChat,
) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const reload = () => void loadNewest({ quietly: true });

  const update = (key: string, apply: (message: RoomMessage) => RoomMessage) =>
    change((list) => list.map((each) => (hasKey(each, key) ? apply(each) : each)));

  /** An emoji that the member has already given is sent again, but counts only once. */
  const react = async (message: RoomMessage, emoji: string, isGiven: boolean) => {
    const key = serviceKey(message);
    const show = (isMine: boolean) =>
      update(key, (each) => {
        const wasMine = each.reactions?.some((one) => one.emoji === emoji && one.userReacted);
        return !!wasMine === isMine
          ? each
          : { ...each, reactions: withPress(each.reactions, emoji, 'userReacted') };
      });
    const wasMine = message.reactions?.some((one) => one.emoji === emoji && one.userReacted);
    show(isGiven);
    const request = isGiven ? salons.react : salons.removeReaction;
    const outcome = await outcomeOf(inTurn(message, (sentKey) => request(salon, sentKey, emoji)));
    void haptic(isDone(outcome) ? 'light' : 'error');
    if (isDone(outcome)) {
      // The text was still being sent: the service's message has taken its place, without the reaction.
      if (message.pending) reload();
      return;
    }
    show(!!wasMine);
    tellFailure(outcome);
    reload();
  };

  const pin = async (message: RoomMessage, isPinned: boolean) => {
    const key = serviceKey(message);
    const outcome = await outcomeOf(
      inTurn(message, (sentKey) => salons.pin(salon, sentKey, isPinned)),
    );
    void haptic(isDone(outcome) ? 'success' : 'error');
    if (!isDone(outcome)) {
      tellFailure(outcome);
      return;
    }
    update(key, (each) => ({ ...each, is_pinned: isPinned ? 1 : 0 }));
    showToast(isPinned ? 'Message épinglé.' : 'Message désépinglé.');
  };

  /** Resolves to false when the editor stays open. `original` is the text that it opened with. */
  const correct = async (
    message: RoomMessage,
    original: string,
    typed: string,
  ): Promise<boolean> => {
    const text = typed.trim();
    if (!text) {
      showToast('Le message ne peut pas être vide.', 'error');
      return false;
    }
    if (text === original.trim()) return true;
    void haptic('medium');
    const key = serviceKey(message);
    const outcome = await outcomeOf(
      inTurn(message, (sentKey) => salons.editMessage(salon, sentKey, text)),
    );
    void haptic(isDone(outcome) ? 'success' : 'error');
    if (!isDone(outcome)) {
      tellFailure(outcome, { refusal: 'Erreur lors de la modification.' });
      return false;
    }
    update(key, (each) => ({ ...each, content: text, is_edited: 1 }));
    reload();
    return true;
  };

  const remove = async (message: RoomMessage) => {
    if (isWaiting(message) && (await takeBack(message))) {
      void haptic('success');
      return;
    }
    const outcome = await outcomeOf(
      inTurn(message, async (key) => {
        const answer = await salons.removeMessage(salon, key);
        if (answer.success) change((list) => list.filter((each) => !hasKey(each, key)));
        return answer;
      }),
    );
    void haptic(isDone(outcome) ? 'success' : 'error');
    if (!isDone(outcome)) tellFailure(outcome);
    reload();
  };
  const askToRemove = (message: RoomMessage) => {
    void haptic('heavy');
    ask('Supprimer ce message ?', '', {
      yes: 'Supprimer',
      onYes: () => remove(message),
      isDestructive: true,
    });
  };

  return {
    react: (message: RoomMessage, emoji: string) => void react(message, emoji, true),
    unreact: (message: RoomMessage, emoji: string) => void react(message, emoji, false),
    pin: (message: RoomMessage, isPinned: boolean) => void pin(message, isPinned),
    correct,
    askToRemove,
  };
}

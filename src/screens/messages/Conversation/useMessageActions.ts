import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';

import { isDone, outcomeOf } from '../../../api/client/attempt';
import { messages } from '../../../api/messages';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast } from '../../../hooks/useSend';
import { hasKey, isUnsent, serviceKey, withPress } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import { previewOf } from './messageTexts';
import type { Conversation, Message } from './useConversation';

const isOwnReaction = ({ reactions }: Message, emoji: string) =>
  !!reactions?.some((each) => each.emoji === emoji && each.user_reacted);

export function useMessageActions(
  { change, find, inTurn, takeBack, loadNewest }: Conversation,
  onReply: (message: Message) => void,
) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [reactionTarget, setReactionTarget] = useState<string | null>(null);

  const react = async (target: string, emoji: string) => {
    const message = find(target);
    if (!message) return;
    const wasMine = isOwnReaction(message, emoji);
    const request = wasMine ? messages.removeReaction : messages.react;
    const show = (isMine: boolean) =>
      change((list) =>
        list.map((each) =>
          hasKey(each, message.uuid) && isOwnReaction(each, emoji) !== isMine
            ? { ...each, reactions: withPress(each.reactions, emoji, 'user_reacted') }
            : each,
        ),
      );
    show(!wasMine);
    const outcome = await outcomeOf(inTurn(message, (key) => request(key, emoji)));
    if (!isDone(outcome)) {
      show(wasMine);
      tellFailure(outcome);
    }
    // A text that was still being sent has been replaced by the service's message, without the reaction.
    if (!isDone(outcome) || message.pending) void loadNewest({ quietly: true });
  };
  const pickReaction = (emoji: string) => {
    setReactionTarget(null);
    void react(reactionTarget ?? '', emoji);
  };

  const copyText = ({ content }: Message) =>
    setStringAsync(content).then(
      () => {
        void haptic('success');
        showToast('Texte copié dans le presse-papier.');
      },
      () => showToast('Copie impossible.', 'error'),
    );

  const remove = async (message: Message) => {
    if (!(await takeBack(message))) showToast('Ce message vient de partir.', 'info');
  };

  return {
    react: (key: string, emoji: string) => void react(key, emoji),
    picker: {
      visible: reactionTarget !== null,
      onClose: () => setReactionTarget(null),
      onPick: pickReaction,
    },
    showMenu: (message: Message) => {
      void haptic('light');
      TeziAlert.show('Action sur le message', `" ${previewOf(message)} "`, [
        { text: 'Répondre', onPress: () => onReply(message) },
        ...(isUnsent(message)
          ? []
          : [{ text: 'Réagir', onPress: () => setReactionTarget(serviceKey(message)) }]),
        { text: 'Copier le texte', onPress: () => copyText(message) },
        ...(isUnsent(message) ? [{ text: 'Supprimer', onPress: () => remove(message) }] : []),
        { text: 'Annuler', style: 'cancel' },
      ]);
    },
  };
}

import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';

import { messages } from '../../../api/messages';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/useToast';
import { serviceKey, withPress } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import { previewOf } from './messageTexts';
import type { Conversation, Message } from './useConversation';

export function useMessageActions(
  { change, find, inTurn, loadNewest }: Conversation,
  onReply: (message: Message) => void,
) {
  const { showToast } = useToast();
  const [reactionTarget, setReactionTarget] = useState<string | null>(null);

  const react = async (target: string, emoji: string) => {
    const message = find(target);
    if (!message) return;
    const reaction = message.reactions?.find((each) => each.emoji === emoji);
    const request = reaction?.user_reacted ? messages.removeReaction : messages.react;
    change((list) =>
      list.map((each) =>
        each === message
          ? { ...each, reactions: withPress(each.reactions, emoji, 'user_reacted') }
          : each,
      ),
    );
    const answer = await inTurn(message, (key) => request(key, emoji)).catch(() => null);
    // A text that was still being sent has been replaced by the service's copy, without the reaction.
    if (!answer?.success || message.pending) void loadNewest({ quietly: true });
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
        { text: 'Réagir', onPress: () => setReactionTarget(serviceKey(message)) },
        { text: 'Copier le texte', onPress: () => copyText(message) },
        { text: 'Annuler', style: 'cancel' },
      ]);
    },
  };
}

import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';

import { messages } from '../../../api/messages';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/ToastProvider';
import { hasKey, serviceKey, withPress } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import { previewOf } from './messageTexts';
import type { Conversation, Message } from './useConversation';

/** The menu of a message: answer, react, copy. */
export function useMessageActions(
  { change, find, loadNewest }: Conversation,
  onReply: (message: Message) => void,
) {
  const { showToast } = useToast();
  const [reactionTarget, setReactionTarget] = useState<string | null>(null);

  const react = async (key: string, emoji: string, isMine: boolean) => {
    change((list) =>
      list.map((each) =>
        hasKey(each, key)
          ? { ...each, reactions: withPress(each.reactions, emoji, 'user_reacted') }
          : each,
      ),
    );
    const request = isMine ? messages.removeReaction : messages.react;
    const answer = await request(key, emoji).catch(() => null);
    if (!answer?.success) void loadNewest({ quietly: true });
  };
  const pickReaction = (emoji: string) => {
    const message = find(reactionTarget ?? '');
    setReactionTarget(null);
    if (!message) return;
    const given = message.reactions?.find((each) => each.emoji === emoji);
    void react(serviceKey(message), emoji, !!given?.user_reacted);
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
    react: (key: string, emoji: string, isMine: boolean) => void react(key, emoji, isMine),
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

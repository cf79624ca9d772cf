import { AnswerBar } from '../../../components/chat/AnswerBar';
import { WritingBar } from '../../../components/chat/WritingBar';
import { GrowingField } from '../../../components/inputs/GrowingField';
import type { ReplyTarget } from './useSendMessage';

interface Props {
  userName: string;
  text: string;
  onChangeText: (text: string) => void;
  canWrite?: boolean;
  replyTarget: ReplyTarget | null;
  onReplyPress: (key: string) => void;
  onReplyCancel: () => void;
  isSending: boolean;
  onSend: () => void;
  isSendingPicture: boolean;
  onPickPicture: () => void;
}

export function Composer({
  userName,
  text,
  onChangeText,
  canWrite,
  replyTarget,
  onReplyPress,
  onReplyCancel,
  isSending,
  onSend,
  isSendingPicture,
  onPickPicture,
}: Props) {
  const isOpen = canWrite === true;
  const isBlank = text.trim() === '';
  const placeholder = canWrite === undefined ? 'Chargement…' : 'Écrire un message…';
  const answering = replyTarget ? `. Réponse à ${replyTarget.author_name}` : '';
  return (
    <>
      {replyTarget && (
        <AnswerBar
          author={replyTarget.author_name}
          content={replyTarget.content}
          onPress={() => onReplyPress(replyTarget.uuid)}
          onCancel={onReplyCancel}
        />
      )}
      <WritingBar
        picture={{
          icon: 'image',
          isBusy: isSendingPicture,
          isBlocked: !isOpen || isSendingPicture,
          isFaint: !isOpen || isSendingPicture,
          onPress: onPickPicture,
        }}
        send={{
          label: `Envoyer le message à ${userName}`,
          isBusy: isSending,
          isBlocked: !isOpen || isBlank || isSending,
          isFaint: !isOpen || isBlank,
          onPress: onSend,
        }}
      >
        <GrowingField
          value={text}
          onChangeText={onChangeText}
          editable={isOpen}
          maxLength={1000}
          minHeight={44}
          maxHeight={100}
          placeholder={replyTarget ? `Répondre à ${replyTarget.author_name}…` : placeholder}
          accessibilityLabel={`Message à ${userName}${answering}`}
          accessibilityHint="Saisissez votre message puis appuyez sur Envoyer"
          style={{ flex: 1, opacity: isOpen ? 1 : 0.5 }}
        />
      </WritingBar>
    </>
  );
}

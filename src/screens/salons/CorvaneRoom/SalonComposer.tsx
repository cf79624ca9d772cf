import { AnswerBar } from '../../../components/chat/AnswerBar';
import { WritingBar } from '../../../components/chat/WritingBar';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { useDraft } from '../../../hooks/useDraft';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useSocket } from '../../../session/SocketProvider';
import type { SalonReplyTarget } from './useSendSalonMessage';

interface Props {
  salon: string;
  isArchived: boolean;
  replyTarget: SalonReplyTarget | null;
  onReplyCancel: () => void;
  isSending: boolean;
  /** Returns false when the text was not sent: it then stays in the field. */
  onSend: (text: string) => boolean;
  isSendingPicture: boolean;
  onPickPicture: () => void;
}

/** Holds the typed text itself, so that typing does not draw the discussion again. */
export function SalonComposer({
  salon,
  isArchived,
  replyTarget,
  onReplyCancel,
  isSending,
  onSend,
  isSendingPicture,
  onPickPicture,
}: Props) {
  const { emitSalonTyping, emitSalonStopTyping } = useSocket();
  const { isOffline } = useOfflineDisabled();
  const [text, setText] = useDraft(salon);
  const isBlank = text.trim() === '';

  const write = (next: string) => {
    setText(next);
    if (next) emitSalonTyping(salon);
    else emitSalonStopTyping(salon);
  };
  const send = () => {
    if (onSend(text.trim())) setText('');
  };
  return (
    <>
      {replyTarget && <AnswerBar {...replyTarget} onCancel={onReplyCancel} />}
      <WritingBar
        picture={{
          icon: 'camera',
          isBusy: isSendingPicture,
          isBlocked: isArchived || isSendingPicture || isSending,
          isFaint: isArchived,
          onPress: onPickPicture,
        }}
        send={{
          label: sendLabel(isArchived, isOffline),
          isBusy: isSending,
          isBlocked: isArchived || isOffline || isBlank || isSending,
          isFaint: isArchived || isOffline,
          isEmpty: isBlank || isArchived,
          onPress: send,
        }}
      >
        <GrowingField
          value={text}
          onChangeText={write}
          editable={!isArchived}
          maxLength={2000}
          maxHeight={100}
          placeholder={isArchived ? 'Ce salon est archivé — lecture seule' : 'Votre message…'}
          accessibilityLabel={fieldLabel(isArchived, replyTarget)}
          accessibilityHint={
            isArchived ? undefined : 'Touchez le bouton Envoyer pour envoyer votre message'
          }
          style={{ flex: 1, opacity: isArchived ? 0.6 : 1 }}
        />
      </WritingBar>
    </>
  );
}

function fieldLabel(isArchived: boolean, replyTarget: SalonReplyTarget | null): string {
  if (isArchived) return 'Ce salon est archivé, saisie désactivée';
  return replyTarget ? `Répondre à ${replyTarget.author}` : 'Saisir un message';
}

function sendLabel(isArchived: boolean, isOffline: boolean): string {
  if (isArchived) return 'Envoyer le message (indisponible, salon archivé)';
  return isOffline ? 'Envoyer le message (indisponible hors connexion)' : 'Envoyer le message';
}

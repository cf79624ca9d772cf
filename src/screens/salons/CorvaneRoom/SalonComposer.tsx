import { useState } from 'react';
import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { useSocket } from '../../../app/SocketProvider';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { useOnlineStatus } from '../../../hooks/useOnlineStatus';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import type { Answered } from './useSendText';

interface Props {
  salon: string;
  isArchived: boolean;
  answered: Answered | null;
  onCancelAnswer: () => void;
  isSending: boolean;
  /** False when the text was not taken. */
  onSend: (text: string) => boolean;
  isSendingPicture: boolean;
  onPickPicture: () => void;
}

/** Where a member writes. The text stands here: typing draws nothing else again. */
export function SalonComposer({
  salon,
  isArchived,
  answered,
  onCancelAnswer,
  isSending,
  onSend,
  isSendingPicture,
  onPickPicture,
}: Props) {
  const { emitSalonTyping, emitSalonStopTyping } = useSocket();
  const isOnline = useOnlineStatus();
  const [text, setText] = useState('');
  const isBlank = text.trim() === '';
  const isPictureBlocked = isArchived || isSendingPicture || isSending;
  const isSendBlocked = isArchived || !isOnline || isBlank || isSending;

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
      {answered && <AnswerBar answered={answered} onCancel={onCancelAnswer} />}
      <View style={styles.bar}>
        <Pressable
          {...a11yBtn('Joindre une image', { disabled: isPictureBlocked })}
          aria-busy={isSendingPicture}
          disabled={isPictureBlocked}
          onPress={onPickPicture}
          style={[minTapStyle(styles.picture), isArchived && styles.blocked]}
        >
          {isSendingPicture ? (
            <ActivityIndicator size="small" color={Colors.gold} />
          ) : (
            <Icon name="camera" size={20} />
          )}
        </Pressable>
        <GrowingField
          value={text}
          onChangeText={write}
          editable={!isArchived}
          maxLength={2000}
          maxHeight={100}
          placeholder={isArchived ? 'Ce salon est archivé — lecture seule' : 'Votre message…'}
          accessibilityLabel={fieldLabel(isArchived, answered)}
          accessibilityHint={
            isArchived ? undefined : 'Touchez le bouton Envoyer pour envoyer votre message'
          }
          style={[styles.field, isArchived && styles.closed]}
        />
        <Pressable
          {...a11yBtn(sendLabel({ isSending, isArchived, isOnline }), { disabled: isSendBlocked })}
          aria-busy={isSending}
          disabled={isSendBlocked}
          onPress={send}
          style={[
            minTapStyle(styles.send),
            !isBlank && !isArchived && { backgroundColor: Colors.gold },
            (isArchived || !isOnline) && styles.blocked,
          ]}
        >
          {isSending ? (
            <Text style={[texts.strong, { color: Colors.textInverse }]}>…</Text>
          ) : (
            <Icon name="send" size={18} color={isBlank ? Colors.textMuted : Colors.textInverse} />
          )}
        </Pressable>
      </View>
    </>
  );
}

function fieldLabel(isArchived: boolean, answered: Answered | null): string {
  if (isArchived) return 'Ce salon est archivé, saisie désactivée';
  return answered ? `Répondre à ${answered.author}` : 'Saisir un message';
}

function sendLabel(state: { isSending: boolean; isArchived: boolean; isOnline: boolean }): string {
  if (state.isSending) return 'Envoi en cours…';
  if (state.isArchived) return 'Envoyer le message (indisponible, salon archivé)';
  return state.isOnline ? 'Envoyer le message' : 'Envoyer le message (indisponible hors connexion)';
}

const AnswerBar = ({
  answered: { author, content },
  onCancel,
}: {
  answered: Answered;
  onCancel: () => void;
}) => (
  <View style={styles.answered}>
    <View accessible role="group" aria-label={`Réponse à ${author} : ${content}`} style={styles.quote}>
      <View style={styles.author}>
        <Icon name="corner-up-left" size={12} />
        <Text numberOfLines={1} style={[texts.fine, texts.accent, styles.name]}>
          {author}
        </Text>
      </View>
      <Text numberOfLines={1} style={texts.fine}>
        {content}
      </Text>
    </View>
    <IconTouchable
      name="x"
      size={18}
      color={Colors.textMuted}
      accessibilityLabel="Annuler la réponse"
      onPress={onCancel}
    />
  </View>
);

const styles = themedStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: Spacing.sm,
    paddingVertical: Spacing.sm,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  field: { flex: 1 },
  closed: { opacity: 0.6 },
  picture: { borderWidth: 1, borderColor: Colors.goldBorder, borderRadius: Radius.full },
  send: { borderRadius: Radius.full, backgroundColor: Colors.borderFaint },
  blocked: { opacity: 0.4 },
  answered: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: Spacing.md,
    borderTopWidth: 2,
    borderTopColor: Colors.gold,
    backgroundColor: Colors.bgCard,
  },
  quote: { flex: 1, paddingVertical: Spacing.xs },
  author: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  name: { flexShrink: 1 },
}));

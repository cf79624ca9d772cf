import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { GrowingField } from '../../../components/inputs/GrowingField';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import type { ReplyTarget } from './useMessageActions';

interface Props {
  userName: string;
  text: string;
  onChangeText: (text: string) => void;
  /** Not known yet while undefined. */
  canWrite?: boolean;
  replyTarget: ReplyTarget | null;
  onReplyPress: (key: string) => void;
  onReplyCancel: () => void;
  isSending: boolean;
  onSend: () => void;
  isSendingPicture: boolean;
  onPickPicture: () => void;
}

/** Where a member writes, with the message that they answer above it. */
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
  const isSendBlocked = !isOpen || isBlank || isSending;
  const isPictureBlocked = !isOpen || isSendingPicture;
  const placeholder = canWrite === undefined ? 'Chargement…' : 'Écrire un message…';
  const answering = replyTarget ? `. Réponse à ${replyTarget.author_name}` : '';
  return (
    <>
      {replyTarget && (
        <ReplyBar target={replyTarget} onPress={onReplyPress} onCancel={onReplyCancel} />
      )}
      <View style={styles.bar}>
        <Pressable
          {...a11yBtn('Joindre une image', { disabled: isPictureBlocked })}
          aria-busy={isSendingPicture}
          disabled={isPictureBlocked}
          onPress={onPickPicture}
          style={[minTapStyle(styles.picture), isPictureBlocked && styles.blocked]}
        >
          {isSendingPicture ? (
            <ActivityIndicator size="small" color={Colors.gold} />
          ) : (
            <Icon name="image" size={20} />
          )}
        </Pressable>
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
          style={[styles.field, !isOpen && styles.closed]}
        />
        <Pressable
          {...a11yBtn(isSending ? 'Envoi en cours…' : `Envoyer le message à ${userName}`, {
            disabled: isSendBlocked,
          })}
          aria-busy={isSending}
          disabled={isSendBlocked}
          onPress={onSend}
          style={[minTapStyle(styles.send), (isBlank || !isOpen) && styles.blocked]}
        >
          {isSending ? (
            <Text style={[texts.strong, { color: Colors.textInverse }]}>…</Text>
          ) : (
            <Icon name="send" size={18} color={Colors.textInverse} />
          )}
        </Pressable>
      </View>
    </>
  );
}

interface ReplyBarProps {
  target: ReplyTarget;
  onPress: (key: string) => void;
  onCancel: () => void;
}

const ReplyBar = ({ target: { uuid, content, author_name: author }, onPress, onCancel }: ReplyBarProps) => (
  <View role="alert" aria-label={`Réponse à ${author} : ${content}`} style={styles.reply}>
    <Pressable
      {...a11yBtn(`Aller au message cité de ${author}`)}
      onPress={() => onPress(uuid)}
      style={styles.replied}
    >
      <View style={styles.replyAuthor}>
        <Icon name="corner-up-left" size={11} />
        <Text numberOfLines={1} style={[texts.fine, texts.accent, styles.replyName]}>
          {author}
        </Text>
      </View>
      <Text numberOfLines={1} style={texts.fine}>
        {content || '(message)'}
      </Text>
    </Pressable>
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
    backgroundColor: Colors.bg,
  },
  field: { flex: 1 },
  closed: { opacity: 0.5 },
  picture: { borderWidth: 1, borderColor: Colors.goldBorder, borderRadius: Radius.full },
  send: { borderRadius: Radius.full, backgroundColor: Colors.gold },
  blocked: { opacity: 0.4 },
  reply: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: Spacing.md,
    borderTopWidth: 2,
    borderTopColor: Colors.gold,
    backgroundColor: Colors.bgCard,
  },
  replied: { flex: 1, justifyContent: 'center', minHeight: 44 },
  replyAuthor: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  replyName: { flexShrink: 1 },
}));

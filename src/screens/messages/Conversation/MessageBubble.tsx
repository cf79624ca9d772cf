import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';

import { mediaAddress } from '../../../api/client/mediaAddress';
import { ReactionChip } from '../../../components/chat/ReactionChip';
import { ResendButton } from '../../../components/chat/ResendButton';
import { Icon } from '../../../components/icons/Icon';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yBtn } from '../../../platform/a11y';
import { longPress } from '../../../platform/input/longPress';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { serviceKey } from '../../../utils/chatMessages';
import { counted } from '../../../utils/counted';
import { formatTime } from '../../../utils/dates';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { quotedAuthor, spokenMessage, statusOf } from './messageTexts';
import type { Message } from './useConversation';

interface Props {
  message: Message;
  isMine: boolean;
  userName: string;
  currentUuid?: string;
  onResend: (tempId: string) => void;
  onLongPress: (message: Message) => void;
  onQuotePress: (key: string) => void;
  onReactionTap: (key: string, emoji: string) => void;
  onImagePress: (address: string) => void;
}

/** Memoised: typing in the page's field must not draw every bubble again. */
export const MessageBubble = memo(function MessageBubble({
  message,
  isMine,
  userName,
  currentUuid,
  onResend,
  onLongPress,
  onQuotePress,
  onReactionTap,
  onImagePress,
}: Props) {
  const { content, pending, failed, tempId, reply_to_uuid: quoted, reactions } = message;
  const address = message.attachment_type === 'image' ? mediaAddress(message.attachment_url) : null;
  const held = longPress('Répondre, copier ou plus', () => onLongPress(message));
  const status = isMine ? statusOf(message) : '';

  return (
    <View
      style={[
        styles.bubble,
        isMine ? styles.mine : styles.theirs,
        pending && styles.pending,
        failed && styles.failed,
      ]}
    >
      {quoted && message.reply_to_content ? (
        <Pressable
          {...a11yBtn(
            `Aller au message de ${quotedAuthor(message, currentUuid)} : ${message.reply_to_content}`,
          )}
          {...held}
          delayLongPress={350}
          onPress={() => onQuotePress(quoted)}
          style={[styles.quote, isMine && styles.quoteInMine]}
        >
          <ShortText lines={1} style={[texts.fine, texts.accent]}>
            {quotedAuthor(message, currentUuid)}
          </ShortText>
          <ShortText lines={2} style={texts.fine}>
            {message.reply_to_content}
          </ShortText>
        </Pressable>
      ) : null}
      {address ? (
        <Pressable
          {...a11yBtn(`Image envoyée par ${isMine ? 'vous' : userName}. Tap pour agrandir.`)}
          {...held}
          delayLongPress={350}
          onPress={() => onImagePress(address)}
          style={styles.picture}
        >
          <Picture source={address} />
        </Pressable>
      ) : null}
      <Pressable
        {...a11yBtn(spokenMessage(message, { isMine, userName, currentUuid, status }), {
          hint: "Maintenir pour répondre, copier ou plus d'options",
        })}
        {...held}
        delayLongPress={350}
        // Up to the bubble's edges: a short text is small.
        hitSlop={{ top: 8, right: 12, bottom: 8, left: 12 }}
        style={styles.words}
      >
        {message.ref_book_title ? (
          <View style={styles.book}>
            <Icon name="book-open" size={11} />
            <ShortText lines={1} style={[texts.fine, texts.accent, layout.shrink]}>
              {message.ref_book_title}
            </ShortText>
          </View>
        ) : null}
        {content ? (
          <Text style={[texts.body, isMine && { color: Colors.gold }]}>
            {frenchSpacing(content)}
          </Text>
        ) : null}
        <View style={styles.meta}>
          <Text style={[texts.fine, styles.time]}>{formatTime(message.created_at)}</Text>
          {isMine && <StatusIcon message={message} />}
        </View>
      </Pressable>
      {isMine && failed && tempId ? (
        <ResendButton text={content} onPress={() => onResend(tempId)} />
      ) : null}
      {reactions && reactions.length > 0 ? (
        <View style={[styles.reactions, isMine && styles.reactionsOfMine]}>
          {reactions.map(({ emoji, count, user_reacted: mine }) => (
            <ReactionChip
              key={emoji}
              emoji={emoji}
              count={count}
              isMine={!!mine}
              label={`${emoji} ${counted(count, 'réaction')}`}
              onPress={() => onReactionTap(serviceKey(message), emoji)}
            />
          ))}
        </View>
      ) : null}
    </View>
  );
});

function StatusIcon({ message: { failed, pending, is_read: isRead } }: { message: Message }) {
  if (failed) return <Icon name="alert-triangle" size={12} color={Colors.danger} />;
  if (pending) return <Icon name="clock" size={12} color={Colors.textMuted} />;
  if (isRead) return <Icon name="check-circle" size={12} color={Colors.gold} />;
  return <Icon name="check" size={12} color={Colors.textMuted} />;
}

const styles = themedStyles(() => ({
  bubble: {
    gap: Spacing.xs,
    maxWidth: '78%',
    marginBottom: 6,
    paddingVertical: Spacing.sm,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
  mine: {
    alignSelf: 'flex-end',
    borderColor: Colors.goldBorder,
    borderBottomRightRadius: 4,
    backgroundColor: Colors.goldBg,
  },
  theirs: {
    alignSelf: 'flex-start',
    borderColor: Colors.borderFaint,
    borderBottomLeftRadius: 4,
    backgroundColor: Colors.bgCard,
  },
  pending: { opacity: 0.55 },
  failed: { borderColor: Colors.danger },
  quote: {
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderLeftWidth: 3,
    borderLeftColor: Colors.gold,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgInput,
  },
  quoteInMine: { backgroundColor: 'rgba(255,255,255,0.5)' },
  picture: { width: 200, maxWidth: '100%', height: 150, borderRadius: 12, overflow: 'hidden' },
  words: { gap: Spacing.xs },
  book: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: Spacing.xs,
    maxWidth: '100%',
    paddingHorizontal: Spacing.sm,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  meta: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: Spacing.xs },
  time: { fontSize: 11 },
  reactions: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs },
  reactionsOfMine: { justifyContent: 'flex-end' },
}));

import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';

import { mediaAddress } from '../../../api/client/mediaAddress';
import { MessageReactions } from '../../../components/chat/MessageReactions';
import { ResendButton } from '../../../components/chat/ResendButton';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yBtn, a11yHidden } from '../../../platform/a11y';
import { longPress } from '../../../platform/input/longPress';
import { Picture } from '../../../platform/views/Picture';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { formatTime } from '../../../utils/dates';
import { frenchSpacing } from '../../../utils/frenchSpacing';
import { MessageEditor } from './MessageEditor';
import type { RoomMessage, ThreadRow } from './threads';
import { ThreadToggle } from './ThreadToggle';

export interface RowActions {
  onHold: (message: RoomMessage) => void;
  onAuthorPress: (isOwn: boolean, author?: string) => void;
  onReact: (message: RoomMessage, emoji: string) => void;
  onRemoveReaction: (message: RoomMessage, emoji: string) => void;
  onToggleThread: (row: ThreadRow) => void;
  onPicturePress: (address: string) => void;
  onPictureError: (uuid: string) => void;
  onResend: (message: RoomMessage) => void;
  onSaveEdit: (typed: string) => Promise<unknown>;
  onCancelEdit: () => void;
}

interface Props extends RowActions {
  row: ThreadRow;
  me: { uuid?: string; name?: string; avatar?: string | null };
  isHighlighted: boolean;
  isEdited: boolean;
  hasLostPicture: boolean;
}

/** Deeper answers stop moving to the right: the text needs its room. */
const DEEPEST = 8;
const LONG_PRESS_LABEL = 'Répondre, réagir ou supprimer';

/** Memoised: a discussion holds hundreds of messages, and each is drawn again only when it changes. */
export const MessageRow = memo(function MessageRow({
  row,
  me,
  isHighlighted,
  isEdited,
  hasLostPicture,
  ...actions
}: Props) {
  const { message, depth, day } = row;
  const { content, pending, failed, reply_content: quote } = message;
  const isOwn = !!message.author_uuid && message.author_uuid === me.uuid;
  const isDeleted = !!message.is_deleted;
  const name = isOwn ? me.name || 'Vous' : message.author_name;
  const time = formatTime(message.created_at);
  const address =
    message.attachment_type === 'image' && !isDeleted ? mediaAddress(message.attachment_url) : null;
  const isEditorOpen = isEdited && !isDeleted && !address;
  const held = isDeleted ? {} : longPress(LONG_PRESS_LABEL, () => actions.onHold(message));
  return (
    <View>
      {day ? (
        <View style={styles.day}>
          <View style={styles.dayLine} />
          <Text style={texts.fine}>{day}</Text>
          <View style={styles.dayLine} />
        </View>
      ) : null}
      <View
        style={[
          styles.row,
          depth > 0 && [styles.reply, { marginLeft: 16 * Math.min(depth, DEEPEST) }],
          isHighlighted && styles.highlighted,
          pending && styles.pending,
          failed && styles.failed,
        ]}
      >
        {depth > 0 && <View style={styles.bar} />}
        <Pressable
          {...a11yHidden}
          {...held}
          accessibilityLabel={isOwn ? 'Voir mon profil' : `Voir le profil de ${name}`}
          tabIndex={-1}
          onPress={() => actions.onAuthorPress(isOwn, message.author_uuid)}
        >
          <Avatar
            uri={isOwn ? me.avatar : message.author_avatar}
            name={name}
            size={depth > 0 ? 28 : 36}
            userUuid={message.author_uuid}
          />
        </Pressable>
        <View style={styles.column}>
          <Pressable
            {...a11yBtn(spoken(message, { isOwn, isDeleted, isPicture: !!address, time }), {
              hint: isDeleted ? undefined : 'Maintenez appuyé pour répondre, réagir ou supprimer',
            })}
            {...held}
            style={styles.words}
          >
            <View style={styles.author}>
              <ShortText
                lines={1}
                style={[texts.small, texts.bold, layout.shrink, !isOwn && { color: Colors.gold }]}
              >
                {name}
              </ShortText>
              {message.author_role === 'moderator' && !isOwn && (
                <Text style={[texts.fine, styles.faint]}>mod</Text>
              )}
              {!!message.is_pinned && <Icon name="bookmark" size={10} />}
              <Text style={[texts.fine, styles.faint]}>{time}</Text>
            </View>
            {quote && depth === 0 ? (
              <View style={styles.quote}>
                <ShortText lines={1} style={[texts.fine, texts.accent]}>
                  {message.reply_author_name}
                </ShortText>
                <ShortText lines={2} style={texts.fine}>
                  {quote}
                </ShortText>
              </View>
            ) : null}
            {isDeleted ? (
              <Text style={[texts.body, styles.deleted]}>[Message supprimé]</Text>
            ) : address || isEditorOpen ? null : (
              <Text style={texts.body}>
                {frenchSpacing(content)}
                {!!message.is_edited && <Text style={styles.mark}> (modifié)</Text>}
              </Text>
            )}
          </Pressable>
          {address ? (
            <SentPicture
              address={address}
              isLost={hasLostPicture}
              held={held}
              onPress={() => actions.onPicturePress(address)}
              onError={() => actions.onPictureError(message.uuid)}
            />
          ) : null}
          {isEditorOpen && (
            <MessageEditor
              uuid={message.uuid}
              text={content}
              onSave={actions.onSaveEdit}
              onCancel={actions.onCancelEdit}
            />
          )}
          {!isDeleted && (
            <MessageReactions
              reactions={message.reactions}
              onReact={(emoji) => actions.onReact(message, emoji)}
              onRemoveReaction={(emoji) => actions.onRemoveReaction(message, emoji)}
            />
          )}
        </View>
      </View>
      {/* Not in the faded row, where the button would look disabled. */}
      {failed ? (
        <View style={styles.resend}>
          <ResendButton text={content} onPress={() => actions.onResend(message)} />
        </View>
      ) : null}
      {depth === 0 && row.replyCount > 0 && (
        <ThreadToggle row={row} onPress={() => actions.onToggleThread(row)} />
      )}
    </View>
  );
});

interface Spoken {
  isOwn: boolean;
  isDeleted: boolean;
  isPicture: boolean;
  time: string;
}

function spoken(message: RoomMessage, { isOwn, isDeleted, isPicture, time }: Spoken): string {
  const who = isOwn ? 'vous' : message.author_name;
  if (isDeleted) return `Message supprimé de ${who}`;
  if (isPicture) return `Image envoyée par ${who} à ${time}`;
  return `${isOwn ? 'Vous' : who} : ${message.content} — ${time}`;
}

interface PictureProps {
  address: string;
  isLost: boolean;
  held: object;
  onPress: () => void;
  onError: () => void;
}

const SentPicture = ({ address, isLost, held, onPress, onError }: PictureProps) =>
  isLost ? (
    <View style={[styles.picture, styles.lost]}>
      <Icon name="image" size={24} color={Colors.textMuted} />
      <Text style={texts.small}>Image indisponible</Text>
    </View>
  ) : (
    <Pressable
      {...a11yBtn("Agrandir l'image", { hint: "Ouvre l'image en plein écran" })}
      {...held}
      onPress={onPress}
      style={styles.picture}
    >
      <Picture source={address} onError={onError} />
    </Pressable>
  );

const styles = themedStyles(() => ({
  day: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginVertical: 12 },
  dayLine: { flex: 1, height: 1, backgroundColor: Colors.borderFaint },
  row: { flexDirection: 'row', gap: Spacing.sm, marginBottom: 14 },
  reply: { marginBottom: Spacing.sm },
  bar: { width: 2, borderRadius: 1, backgroundColor: Colors.gold, opacity: 0.6 },
  highlighted: {
    paddingVertical: 6,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: Colors.gold,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  pending: { opacity: 0.5 },
  failed: { opacity: 0.4 },
  resend: { marginTop: -Spacing.sm, marginBottom: 14 },
  column: { flex: 1, alignItems: 'flex-start' },
  words: { alignSelf: 'stretch', gap: 2 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  faint: { color: Colors.textFaint },
  quote: {
    marginVertical: Spacing.xs,
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderLeftWidth: 3,
    borderLeftColor: Colors.gold,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgInput,
  },
  deleted: { color: Colors.textFaint, ...texts.italic },
  mark: { color: Colors.textFaint, fontSize: 12, ...texts.italic },
  picture: {
    width: 240,
    maxWidth: '100%',
    height: 180,
    marginTop: Spacing.xs,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: Colors.bgInput,
  },
  lost: { alignItems: 'center', justifyContent: 'center', gap: Spacing.xs },
}));

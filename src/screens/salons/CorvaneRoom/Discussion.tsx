import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import { drafts } from '../../../api/client/drafts';
import { salons } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { PictureViewer } from '../../../components/chat/PictureViewer';
import { Chip } from '../../../components/inputs/Chip';
import { Notice } from '../../../components/notices/Notice';
import { useToast } from '../../../feedback/useToast';
import { useAnswered } from '../../../hooks/useAnswered';
import { useSendPicture } from '../../../hooks/useSendPicture';
import { a11yLive } from '../../../platform/a11y';
import { MessageList } from '../../../platform/views/MessageList';
import type { MessageListHandle } from '../../../platform/views/messageListProps';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { hasKey, isUnsent, serviceKey } from '../../../utils/chatMessages';
import type { SalonPanelProps } from '../shared/useSalon';
import { MessageMenu } from './MessageMenu';
import { MessageRow, type RowActions } from './MessageRow';
import { SalonComposer } from './SalonComposer';
import type { RoomMessage, ThreadOrder, ThreadRow } from './threads';
import { TypingLine } from './TypingLine';
import { useDiscussion } from './useDiscussion';
import { useSalonMessageActions } from './useSalonMessageActions';
import { useSendSalonMessage, type SalonReplyTarget } from './useSendSalonMessage';
import { useThreads } from './useThreads';

interface Props extends SalonPanelProps {
  isKeyboardOpen: boolean;
  jumpTarget: { uuid: string } | null;
}

const keyOf = ({ message }: ThreadRow) => message.uuid;

export function Discussion({ salon, isMod, isArchived, isKeyboardOpen, jumpTarget }: Props) {
  const { user } = useAuth();
  const navigation = useNavigation();
  const { showToast } = useToast();
  const list = useRef<MessageListHandle>(null);
  const [replyTarget, setReplyTarget] = useAnswered<SalonReplyTarget>(salon.uuid);
  const [pressed, setPressed] = useState<RoomMessage | null>(null);
  const [edited, setEdited] = useState<RoomMessage | null>(null);
  const [viewed, setViewed] = useState<string | null>(null);
  const [lostPictures, setLostPictures] = useState<ReadonlySet<string>>(() => new Set());

  const discussion = useDiscussion(salon.uuid);
  // Callbacks that use the whole `discussion` would change with each message, and every row would be
  // drawn again.
  const { messages, latest, find, takeBack, isOwn, isLoading, failure, retry } = discussion;
  // An unsent text may arrive while its menu is open, which then offers reactions too.
  const held = pressed && (messages.find(({ uuid }) => uuid === pressed.uuid) ?? pressed);
  const reload = () => discussion.loadNewest({ quietly: true });
  const threads = useThreads({ messages, isOwn, isLoading, jumpTarget, list, loadNewest: reload });
  const { rows, highlighted } = threads;
  const { send, resend, isSending } = useSendSalonMessage(salon, discussion);
  const actions = useSalonMessageActions(salon.uuid, discussion);
  /** An unsent text goes back into the field to be corrected. */
  const rewrite = async (message: RoomMessage): Promise<boolean> => {
    if (!(await takeBack(message))) {
      showToast('Ce message vient de partir.', 'info');
      return false;
    }
    const texts = [drafts.get(salon.uuid), message.content];
    drafts.set(salon.uuid, texts.filter(Boolean).join('\n'));
    const { reply_to_uuid: uuid, reply_content: content, reply_author_name: author } = message;
    if (!uuid) return true;
    // With a text that waits, the phone keeps only the key of the answered message.
    const said = find(uuid);
    setReplyTarget({
      uuid,
      content: content ?? said?.content ?? '',
      author: author ?? said?.author_name ?? '',
    });
    return true;
  };
  const picture = useSendPicture({
    upload: (form) => salons.upload(salon.uuid, form),
    send: (url) => salons.sendPicture(salon.uuid, url),
    reload: () => void reload(),
    advice: "Choisissez une image plus légère ou compressez-la avant l'envoi.",
  });

  // The opening keyboard halves the list and would hide the message that is being corrected.
  const showEdited = useEffectEvent(() => {
    const row = edited && rows.find(({ message }) => hasKey(message, edited.uuid));
    if (row) list.current?.keepInView(keyOf(row));
  });
  useEffect(() => {
    if (!edited || !isKeyboardOpen) return;
    const timer = setTimeout(() => showEdited(), 100);
    return () => clearTimeout(timer);
  }, [edited, isKeyboardOpen]);

  const me = {
    uuid: user?.uuid,
    name: (!!user?.is_contributor && user?.pseudo) || user?.name,
    avatar: user?.avatar_url,
  };
  const rowActions: RowActions = {
    onHold: setPressed,
    onAuthorPress: (isOwnMessage, author) => {
      if (isOwnMessage) navigation.navigate('Profile');
      else if (author) navigation.navigate('UserProfile', { userUuid: author });
    },
    onResend: (message) => void resend(message),
    onReact: actions.react,
    onRemoveReaction: actions.unreact,
    onToggleThread: threads.toggle,
    onPicturePress: setViewed,
    onPictureError: (uuid) =>
      setLostPictures((all) => (all.has(uuid) ? all : new Set(all).add(uuid))),
    onCancelEdit: () => {
      if (edited) drafts.delete(edited.uuid);
      setEdited(null);
    },
    onSaveEdit: async (typed) => {
      if (!edited) return;
      const message = latest(edited);
      // Its sending may have failed since the correction was begun.
      const isDone = isUnsent(message)
        ? await rewrite({ ...message, content: typed })
        : await actions.correct(message, edited.content, typed);
      if (!isDone) return;
      drafts.delete(edited.uuid);
      // The member may be correcting another message by now.
      setEdited((now) => (now === edited ? null : now));
    },
  };

  return (
    <View style={layout.fill}>
      {!isKeyboardOpen && rows.length > 1 && (
        <OrderBar order={threads.order} onChange={threads.sortBy} />
      )}
      {rows.length === 0 && <NothingYet isLoading={isLoading} failure={failure} onRetry={retry} />}
      <MessageList
        ref={list}
        messages={rows}
        keyOf={keyOf}
        renderMessage={(row) => (
          <MessageRow
            row={row}
            me={me}
            isHighlighted={!!highlighted && hasKey(row.message, highlighted)}
            isEdited={!!edited && hasKey(row.message, edited.uuid)}
            hasLostPicture={lostPictures.has(row.message.uuid)}
            {...rowActions}
          />
        )}
        style={styles.list}
      />
      <TypingLine salon={salon.uuid} />
      <SalonComposer
        salon={salon.uuid}
        isArchived={isArchived}
        replyTarget={replyTarget}
        onReplyCancel={() => setReplyTarget(null)}
        isSending={isSending}
        onSend={(typed) => {
          const isTaken = send(typed, replyTarget);
          if (isTaken) setReplyTarget(null);
          return isTaken;
        }}
        isSendingPicture={picture.isSending}
        onPickPicture={picture.pick}
      />
      <MessageMenu
        message={held}
        isOwn={!!held && isOwn(held)}
        isMod={isMod}
        isArchived={isArchived}
        onClose={() => setPressed(null)}
        onReact={(message, emoji) => actions.react(latest(message), emoji)}
        onReply={(message) =>
          setReplyTarget({
            uuid: serviceKey(latest(message)),
            content: message.content,
            author: message.author_name,
          })
        }
        onPin={(message, isPinned) => actions.pin(latest(message), isPinned)}
        onEdit={(chosen) => {
          const message = latest(chosen);
          if (isUnsent(message)) void rewrite(message);
          else setEdited(message);
        }}
        onRemove={(message) => actions.askToRemove(latest(message))}
      />
      <PictureViewer
        address={viewed}
        onClose={() => setViewed(null)}
        label="Image envoyée en commentaire, plein écran"
        closeLabel="Fermer l'aperçu"
      />
    </View>
  );
}

const OrderBar = ({
  order,
  onChange,
}: {
  order: ThreadOrder;
  onChange: (order: ThreadOrder) => void;
}) => (
  <View style={styles.orders}>
    <Text style={texts.fine}>Tri :</Text>
    <Chip
      label="Chronologique"
      accessibilityLabel="Trier par ordre chronologique"
      active={order === 'chrono'}
      onPress={() => onChange('chrono')}
    />
    <Chip
      icon="flame"
      label="Plus de débat"
      accessibilityLabel="Trier par plus de réactions et réponses"
      active={order === 'reactions'}
      onPress={() => onChange('reactions')}
    />
  </View>
);

interface NothingProps {
  isLoading: boolean;
  failure: string | null;
  onRetry: () => void;
}

function NothingYet({ isLoading, failure, onRetry }: NothingProps) {
  if (failure && !isLoading) {
    return (
      <View role="alert" style={styles.nothing}>
        <Notice tone="danger" icon="alert-circle" text={failure} />
        <Button look="outline" size="card" label="Réessayer" onPress={onRetry} />
      </View>
    );
  }
  return (
    <View style={styles.nothing}>
      {isLoading && <Spinner />}
      <Text {...a11yLive()} style={[texts.muted, texts.centred]}>
        {isLoading ? 'Chargement des messages…' : 'Pas de messages pour le moment.'}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  list: { flex: 1, paddingHorizontal: 12 },
  orders: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingVertical: Spacing.xs,
    paddingHorizontal: 12,
  },
  nothing: { gap: Spacing.sm, padding: Spacing.lg },
}));

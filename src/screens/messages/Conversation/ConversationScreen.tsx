import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import { members } from '../../../api/members';
import { messages as api } from '../../../api/messages';
import type { RootParams } from '../../../app/navigation/params';
import { Button } from '../../../components/buttons/Button';
import { PictureViewer } from '../../../components/chat/PictureViewer';
import { ReactionPicker } from '../../../components/chat/ReactionPicker';
import { IconTouchable } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { Notice } from '../../../components/notices/Notice';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { useAnswered } from '../../../hooks/useAnswered';
import { useRecord } from '../../../hooks/useRecord';
import { useSendPicture } from '../../../hooks/useSendPicture';
import { a11yHdr, a11yLive, minTapStyle } from '../../../platform/a11y';
import { MessageList } from '../../../platform/views/MessageList';
import type { MessageListHandle } from '../../../platform/views/messageListProps';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { useSocket } from '../../../session/SocketProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { serviceKey } from '../../../utils/chatMessages';
import { Composer } from './Composer';
import { MessageBubble } from './MessageBubble';
import { Restriction } from './Restriction';
import { useConversation, type Message } from './useConversation';
import { useMessageActions } from './useMessageActions';
import { useMessageDraft } from './useMessageDraft';
import { useMessaging } from './useMessaging';
import { useSendMessage, type ReplyTarget } from './useSendMessage';

const keyOf = ({ uuid }: Message) => uuid;
const FAR_FROM_TOP = 300;

export function ConversationScreen() {
  const { params } = useRoute<RouteProp<RootParams, 'Conversation'>>();
  const { userUuid } = params;
  const { user } = useAuth();
  const { showToast } = useToast();
  const { emitTyping, emitStopTyping } = useSocket();
  const list = useRef<MessageListHandle>(null);
  const draft = useMessageDraft(params);
  const [viewed, setViewed] = useState<string | null>(null);
  const [isFarFromTop, setFarFromTop] = useState(false);

  const conversation = useConversation(userUuid);
  const { messages, isOwn, find } = conversation;
  const messaging = useMessaging(userUuid, params);
  const { userName } = messaging;
  const toNewest = () => setTimeout(() => list.current?.scrollToNewest(), 50);
  const outgoing = useSendMessage({
    peer: userUuid,
    conversation,
    onAdded: toNewest,
    onRestricted: messaging.refuse,
  });
  const [replyTarget, setReplyTarget] = useAnswered<ReplyTarget>(userUuid);
  const actions = useMessageActions(conversation, (message) =>
    setReplyTarget({
      uuid: serviceKey(message),
      content: message.content,
      author_uuid: message.sender_uuid ?? '',
      author_name: isOwn(message) ? 'Vous' : message.sender_name || userName,
    }),
  );
  const picture = useSendPicture({
    upload: api.upload,
    send: (url) => api.sendPicture(userUuid, url),
    reload: () => void conversation.loadNewest({ quietly: true }).then(toNewest),
  });

  const newest = messages.at(-1);
  const received = newest && !isOwn(newest) ? newest.uuid : null;
  useEffect(() => {
    if (!received) return;
    const timer = setTimeout(() => list.current?.scrollToNewest(), 50);
    return () => clearTimeout(timer);
  }, [received]);

  const write = (next: string) => {
    draft.write(next);
    if (next) emitTyping(userUuid);
    else emitStopTyping(userUuid);
  };
  const send = () => {
    draft.clear();
    outgoing.send(draft.text.trim(), replyTarget);
    setReplyTarget(null);
  };
  const showMessage = (key: string) => {
    const message = find(key);
    if (message) list.current?.scrollToMessage(keyOf(message));
    else {
      showToast(
        'Message plus ancien. Chargez les messages précédents en haut de la liste.',
        'info',
      );
    }
  };

  return (
    <Page edges={['top', 'bottom']}>
      <PeerHeader userUuid={userUuid} userName={userName} />
      {conversation.failure && messages.length === 0 && !conversation.isLoading ? (
        <View role="alert" style={styles.failure}>
          <Notice tone="danger" icon="alert-circle" text={conversation.failure} />
          <Button
            look="outline"
            size="card"
            label="Réessayer"
            accessibilityLabel="Réessayer le chargement des messages"
            onPress={conversation.retry}
          />
        </View>
      ) : null}
      {conversation.isLoading && messages.length === 0 ? <Spinner style={styles.failure} /> : null}
      <View style={layout.fill}>
        <MessageList
          ref={list}
          messages={messages}
          keyOf={keyOf}
          renderMessage={(message) => (
            <MessageBubble
              message={message}
              isMine={isOwn(message)}
              userName={userName}
              currentUuid={user?.uuid}
              onResend={outgoing.resend}
              onLongPress={actions.showMenu}
              onQuotePress={showMessage}
              onReactionTap={actions.react}
              onImagePress={setViewed}
            />
          )}
          top={
            conversation.hasOlder ? (
              <Button
                look="tinted"
                size="card"
                icon="chevron-up"
                label="Charger les messages précédents"
                loading={conversation.isLoadingOlder}
                onPress={conversation.loadOlder}
                style={styles.older}
              />
            ) : undefined
          }
          onOlderWanted={conversation.loadOlder}
          // Beside the newest message, the button would cover its end.
          onTopDistance={(distance) =>
            setFarFromTop(distance > FAR_FROM_TOP && !list.current?.isNearNewest())
          }
          style={styles.messages}
        />
        {isFarFromTop && (
          <IconTouchable
            name="chevron-up"
            size={20}
            color={Colors.textInverse}
            accessibilityLabel="Revenir aux messages les plus anciens"
            onPress={() => list.current?.scrollToOldest()}
            style={styles.toTop}
          />
        )}
      </View>
      {conversation.isPeerTyping && (
        <Text {...a11yLive()} style={[texts.small, styles.typing]}>
          {userName} écrit…
        </Text>
      )}
      {messaging.canWrite === false ? (
        <Restriction
          userUuid={userUuid}
          userName={userName}
          reason={messaging.reason}
          isRequested={messaging.isRequested}
          isRequesting={messaging.isRequesting}
          onRequest={messaging.request}
        />
      ) : (
        <Composer
          userName={userName}
          text={draft.text}
          onChangeText={write}
          canWrite={messaging.canWrite}
          replyTarget={replyTarget}
          onReplyPress={showMessage}
          onReplyCancel={() => setReplyTarget(null)}
          isSending={outgoing.isSending}
          onSend={send}
          isSendingPicture={picture.isSending}
          onPickPicture={picture.pick}
        />
      )}
      <ReactionPicker {...actions.picker} />
      <PictureViewer address={viewed} onClose={() => setViewed(null)} />
    </Page>
  );
}

interface PeerProps {
  userUuid: string;
  userName: string;
}

function PeerHeader({ userUuid, userName }: PeerProps) {
  const navigation = useNavigation();
  const leave = useLeavePage();
  const { data: profile } = useRecord(['avatar', userUuid], () => members.avatar(userUuid));
  return (
    <View style={styles.header}>
      <IconTouchable
        name="arrow-left"
        accessibilityLabel="Retour à la liste des conversations"
        onPress={leave}
      />
      <Avatar
        uri={profile?.avatar_url}
        name={userName}
        size={36}
        userUuid={userUuid}
        onPress={() => navigation.navigate('UserProfile', { userUuid })}
      />
      <ShortText {...(userName && a11yHdr(1))} lines={1} style={[texts.heading, layout.fill]}>
        {userName}
      </ShortText>
    </View>
  );
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  failure: { gap: Spacing.sm, padding: Spacing.md },
  messages: { flex: 1, paddingHorizontal: 12 },
  older: { alignSelf: 'center', marginVertical: Spacing.sm },
  toTop: {
    ...minTapStyle(),
    position: 'absolute',
    right: Spacing.md,
    bottom: Spacing.md,
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
  },
  typing: {
    paddingVertical: Spacing.xs,
    paddingHorizontal: Spacing.md,
    backgroundColor: Colors.goldCard,
    ...texts.italic,
  },
}));

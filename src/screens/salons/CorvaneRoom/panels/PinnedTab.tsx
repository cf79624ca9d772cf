import { useEffect, useEffectEvent } from 'react';
import { Text, View } from 'react-native';

import { salons, type SalonMessage } from '../../../../api/salons';
import { Button } from '../../../../components/buttons/Button';
import { Touch } from '../../../../components/buttons/Touch';
import { Icon } from '../../../../components/icons/Icon';
import { Avatar } from '../../../../components/members/Avatar';
import { ShortText } from '../../../../components/texts/ShortText';
import { useRecord } from '../../../../hooks/useRecord';
import { useSocket } from '../../../../session/SocketProvider';
import { layout, texts } from '../../../../theme/texts';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../../theme/tokens';
import { formatDay, formatTime } from '../../../../utils/dates';
import type { SalonPanelProps } from '../../shared/useSalon';
import { CapitalsBadge } from './CapitalsBadge';
import { PanelHeader } from './PanelHeader';
import { PanelList } from './PanelList';
import { usePanelSend } from './usePanelSend';

interface Props extends SalonPanelProps {
  onJumpToMessage: (uuid: string) => void;
}

export function PinnedTab({ salon: { uuid }, isMod, onJumpToMessage }: Props) {
  const { send, isBusy } = usePanelSend(uuid);
  const pinned = useRecord(['salon pins', uuid], () => salons.pinned(uuid), {
    shows: [`salons ${uuid}`],
  });
  useMessageChangeListener(uuid, pinned.retry);

  const unpin = async (message: string) => {
    const isDone = await send(() => salons.pin(uuid, message, false), {
      key: message,
      done: 'Message désépinglé.',
    });
    if (isDone) pinned.change((all) => all.filter((each) => each.uuid !== message));
  };
  return (
    <PanelList
      list={pinned}
      header={
        <PanelHeader icon="bookmark" title="Messages épinglés">
          {pinned.data && <Text style={[texts.muted, texts.bold]}>{pinned.data.length}</Text>}
        </PanelHeader>
      }
      renderRow={(message) => (
        <PinnedCard
          message={message}
          isBusy={isBusy(message.uuid)}
          onJump={() => onJumpToMessage(message.uuid)}
          onUnpin={isMod ? () => unpin(message.uuid) : undefined}
        />
      )}
      empty={{
        icon: 'bookmark',
        title: 'Aucun message épinglé',
        subtitle:
          'Les modérateurs peuvent épingler les messages importants pour les garder accessibles.',
      }}
    />
  );
}

function useMessageChangeListener(salon: string, load: () => void) {
  const { onMessagePinned, onMessageEdited, onMessageDeleted } = useSocket();
  const onNews = useEffectEvent((payload: { salonUuid: string }) => {
    if (payload.salonUuid === salon) load();
  });
  useEffect(() => {
    const listener = (payload: { salonUuid: string }) => onNews(payload);
    const endings = [onMessagePinned, onMessageEdited, onMessageDeleted].map((on) => on(listener));
    return () => endings.forEach((end) => end());
  }, [onMessagePinned, onMessageEdited, onMessageDeleted]);
}

interface CardProps {
  message: SalonMessage;
  isBusy: boolean;
  onJump: () => void;
  onUnpin?: () => unknown;
}

function PinnedCard({ message, isBusy, onJump, onUnpin }: CardProps) {
  const {
    author_uuid: author,
    author_avatar: avatar,
    created_at: at,
    message_type: kind,
  } = message;
  const name = message.author_name || 'Anonyme';
  const text = message.attachment_type === 'image' ? '📷 Image' : message.content || '(vide)';
  return (
    <View style={styles.card}>
      <Touch label={`Voir le message de ${name} dans la discussion`} onPress={onJump}>
        <View style={styles.band}>
          <Icon name="bookmark" size={12} />
          <Text style={[texts.label, texts.accent]}>Épinglé</Text>
        </View>
        <View style={styles.message}>
          <Avatar size={36} uri={avatar} name={message.author_name} userUuid={author || null} />
          <View style={styles.texts}>
            <View style={styles.heading}>
              <ShortText lines={1} style={[texts.medium, texts.accent, styles.name]}>
                {name}
              </ShortText>
              <Text style={[texts.fine, layout.shrink]}>
                {`${formatDay(at)} · ${formatTime(at)}`}
              </Text>
            </View>
            <Text style={texts.body}>{text}</Text>
            {kind && kind !== 'discussion' ? <CapitalsBadge label={kind} /> : null}
          </View>
        </View>
      </Touch>
      <View style={styles.buttons}>
        <Button
          look="tinted"
          size="card"
          icon="corner-up-left"
          label="Voir dans la discussion"
          accessibilityLabel="Aller à ce message dans la discussion"
          onPress={onJump}
          style={styles.jump}
        />
        {onUnpin && (
          <Button
            look="dangerOutline"
            size="card"
            icon="bookmark"
            label="Désépingler"
            accessibilityLabel="Désépingler ce message"
            loading={isBusy}
            onPress={onUnpin}
          />
        )}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    marginBottom: 12,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: Spacing.xs,
    backgroundColor: Colors.goldBg,
  },
  message: { flexDirection: 'row', gap: 12, padding: 12 },
  texts: { flex: 1, gap: Spacing.xs },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  name: { flexGrow: 1, flexShrink: 1 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: Spacing.sm,
    paddingHorizontal: 12,
    paddingBottom: 12,
  },
  jump: { flexGrow: 1 },
}));

import { Text, View } from 'react-native';

import { events, type EventComment } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { GrowingField } from '../../../components/inputs/GrowingField';
import { Avatar } from '../../../components/members/Avatar';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { ShortText } from '../../../components/texts/ShortText';
import { useToast } from '../../../feedback/useToast';
import { useTextSending, useDraft } from '../../../hooks/useDraft';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useTimed } from '../../../hooks/useTimed';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { timeAgo } from '../../../utils/timeAgo';

const MAX_LENGTH = 500;

interface Props {
  eventUuid: string;
  onOpenProfile: (uuid: string) => void;
}

export function EventComments({ eventUuid, onOpenProfile }: Props) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const { send } = useSend();
  const record = useRecord(['events', 'comments', eventUuid], () => events.comments(eventUuid), {
    shows: [`events ${eventUuid}`, `eventComments ${eventUuid}`],
  });
  const { data, answer, isLoading, failure, change } = record;
  const comments = data ?? [];

  const remove = async (comment: string) => {
    const request = () => events.removeComment(eventUuid, comment);
    if (!(await send(request, { key: comment, failure: () => 'Erreur' }))) return;
    change((rows) => rows.filter((row) => row.uuid !== comment));
    showToast('Commentaire supprimé.', 'info');
  };

  return (
    <View style={styles.section}>
      <SectionTitle>
        {`Commentaires ${comments.length > 0 ? `(${comments.length})` : ''}`.trim()}
      </SectionTitle>
      <Composer eventUuid={eventUuid} />
      {comments.map((comment) => (
        <Comment
          key={comment.uuid}
          comment={comment}
          onOpenProfile={onOpenProfile}
          onRemove={
            user && comment.author_uuid === user.uuid ? () => void remove(comment.uuid) : undefined
          }
        />
      ))}
      {isLoading && <Text style={texts.muted}>Chargement…</Text>}
      {!answer && failure !== null && <LoadFailure record={record} />}
      {answer && comments.length === 0 && (
        <Text style={texts.muted}>Aucun commentaire pour le moment. Soyez le premier !</Text>
      )}
    </View>
  );
}

/** A component of its own, so that typing does not draw all comments again. */
function Composer({ eventUuid }: { eventUuid: string }) {
  const { send } = useSend();
  const name = `event ${eventUuid}`;
  const [text, setText] = useDraft(name);
  const { isSending, sendText } = useTextSending(name);
  const body = text.trim();

  const publish = () => {
    void haptic('light');
    return sendText(async () => {
      const answer = await send(() => events.comment(eventUuid, body), {
        done: 'Commentaire publié.',
      });
      if (answer) setText('');
    });
  };
  return (
    <View style={styles.composer}>
      <GrowingField
        value={text}
        onChangeText={setText}
        placeholder="Partagez vos impressions…"
        maxLength={MAX_LENGTH}
        editable={!isSending}
        minHeight={48}
        style={layout.fill}
      />
      <Button
        label={isSending ? '…' : 'Publier'}
        accessibilityLabel="Publier le commentaire"
        disabled={isSending || body === ''}
        onPress={publish}
      />
    </View>
  );
}

interface CommentProps {
  comment: EventComment;
  onOpenProfile: (uuid: string) => void;
  onRemove?: () => void;
}

function Comment({ comment, onOpenProfile, onRemove }: CommentProps) {
  const { author_uuid: author, author_name: name, author_avatar: picture, body } = comment;
  const ago = useTimed((now) => timeAgo(comment.created_at, now));
  return (
    <View style={styles.comment}>
      <Avatar
        uri={picture}
        name={name}
        size={32}
        onPress={author ? () => onOpenProfile(author) : undefined}
      />
      <View style={layout.lines}>
        <View style={styles.line}>
          <ShortText lines={1} style={[texts.small, texts.bold, styles.name]}>
            {name}
          </ShortText>
          <Text style={texts.fine}>{ago}</Text>
        </View>
        <Text style={texts.body}>{body}</Text>
      </View>
      {onRemove && (
        <IconTouchable
          name="trash-2"
          size={16}
          color={Colors.danger}
          accessibilityLabel="Supprimer mon commentaire"
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: 12 },
  composer: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.sm },
  comment: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    ...frame(),
  },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  name: { flexShrink: 1, color: Colors.text },
  remove: { margin: -8 },
}));

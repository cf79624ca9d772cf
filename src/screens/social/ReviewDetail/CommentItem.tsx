import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { reviews, type CommentReaction, type ReviewComment } from '../../../api/reviews';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { ask } from '../../../feedback/ask';
import { useSend } from '../../../hooks/useSend';
import { useTimed } from '../../../hooks/useTimed';
import type { Choice } from '../../../hooks/useToggle';
import { a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';
import { MentionText } from './MentionText';
import { countOf, KINDS, kindOf, ownReaction, withReaction } from './reactions';
import type { Draft } from './useCommentDraft';
import { messageOr } from './useReview';

const INDENT = 24;
const DEEPEST = 5;
const AVATAR = 32;

export const insetOf = (depth: number) => Spacing.sm + Math.min(depth, DEEPEST) * INDENT;

interface Props {
  reviewUuid: string;
  comment: ReviewComment;
  depth: number;
  hasReacted: (comment: string, choice: Choice) => boolean;
  onReact: (comment: string, emoji: string) => void;
  isPicking: boolean;
  onPick: (comment: string | null) => void;
  onReply: (target: Draft['target']) => void;
}

export function CommentItem({
  reviewUuid,
  comment,
  depth,
  hasReacted,
  onReact,
  isPicking,
  onPick,
  onReply,
}: Props) {
  const { user } = useAuth();
  const { uuid } = comment;
  const name = comment.author_name || 'Anonyme';
  const isOwn = !!user && comment.author_uuid === user.uuid;
  const ago = useTimed((now) => timeAgo(comment.created_at, now, 'comment'));
  // `KINDS` may lack the member's reaction, when a newer version of the app has added it.
  const known = ownReaction(comment.reactions);
  const chosen =
    [known, ...KINDS.map(({ emoji }) => emoji)].find((kind) => kind && hasReacted(uuid, kind)) ??
    false;

  const { send } = useSend();
  const remove = () => {
    const request = isOwn ? reviews.removeComment : reviews.removeCommentAsAdmin;
    return send(() => request(reviewUuid, uuid), { failure: messageOr('Erreur') });
  };
  const askToRemove = () =>
    ask('Supprimer ce commentaire ?', '', {
      yes: 'Supprimer',
      onYes: remove,
      isDestructive: true,
      by: 'phone',
    });
  return (
    <View style={[styles.row, { marginLeft: insetOf(depth) }]}>
      {depth > 0 && <View style={styles.thread} />}
      <View style={styles.top}>
        <AuthorPicture comment={comment} name={name} isOwn={isOwn} />
        <View style={styles.about}>
          <Text style={[texts.medium, texts.bold]}>{name}</Text>
          <Text style={texts.fine}>{`· ${ago}`}</Text>
        </View>
        {(isOwn || isAdmin(user)) && (
          <IconTouchable
            name="trash-2"
            size={16}
            color={Colors.red}
            accessibilityLabel={`Supprimer le commentaire de ${name}`}
            onPress={askToRemove}
            style={styles.remove}
          />
        )}
      </View>
      <View style={styles.below}>
        <MentionText text={comment.body} style={texts.small} />
        <View style={styles.actions}>
          <Action
            icon="smile"
            label="Réagir"
            accessibilityLabel="Réagir au commentaire"
            isGold={isPicking}
            onPress={() => onPick(isPicking ? null : uuid)}
          />
          {depth < DEEPEST && (
            <Action
              icon="message-square"
              label="Répondre"
              accessibilityLabel={`Répondre à ${name}`}
              isGold
              onPress={() => onReply({ uuid, name })}
            />
          )}
          <Summary reactions={withReaction(comment.reactions, chosen)} />
        </View>
        {isPicking && <Picker chosen={chosen} onReact={(emoji) => onReact(uuid, emoji)} />}
      </View>
    </View>
  );
}

interface PictureProps {
  comment: ReviewComment;
  name: string;
  isOwn: boolean;
}

function AuthorPicture({ comment, name, isOwn }: PictureProps) {
  const navigation = useNavigation();
  const { author_uuid: userUuid, author_avatar: picture } = comment;
  const avatar = <Avatar uri={picture} name={name} userUuid={userUuid} size={AVATAR} />;
  if (!userUuid || isOwn) return avatar;
  return (
    <Touch
      label={`Voir le profil de ${name}`}
      onPress={() => navigation.navigate('UserProfile', { userUuid })}
    >
      {avatar}
    </Touch>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  accessibilityLabel: string;
  isGold: boolean;
  onPress: () => void;
}

function Action({ icon, label, accessibilityLabel, isGold, onPress }: ActionProps) {
  const color = isGold ? Colors.gold : Colors.textMuted;
  return (
    <Touch label={accessibilityLabel} onPress={onPress} style={styles.action}>
      <Icon name={icon} size={13} color={color} />
      <Text style={[texts.fine, { color }]}>{label}</Text>
    </Touch>
  );
}

function Summary({ reactions }: { reactions: CommentReaction[] }) {
  const total = reactions.reduce((sum, reaction) => sum + countOf(reaction), 0);
  if (total === 0) return null;
  return (
    <View {...a11yHidden} style={styles.summary}>
      {reactions.map((reaction) => {
        const { icon, color } = kindOf(reaction.emoji);
        const ink = reaction.userReacted ? Colors[color] : Colors.textMuted;
        return (
          <View key={reaction.emoji} style={styles.count}>
            <Icon name={icon} size={11} color={ink} />
            <Text style={[texts.fine, texts.bold, { color: ink }]}>{countOf(reaction)}</Text>
          </View>
        );
      })}
      <Text style={texts.fine}>{total}</Text>
    </View>
  );
}

interface PickerProps {
  chosen: string | false;
  onReact: (emoji: string) => void;
}

const Picker = ({ chosen, onReact }: PickerProps) => (
  <View style={styles.picker}>
    {KINDS.map(({ emoji, icon, color, label }) => {
      const isChosen = emoji === chosen;
      return (
        <Touch
          key={emoji}
          label={`${isChosen ? 'Retirer' : 'Ajouter'} la réaction ${label}`}
          hitSlop={0}
          onPress={() => onReact(emoji)}
          style={[styles.kind, isChosen && styles.chosen]}
        >
          <Icon name={icon} size={20} color={isChosen ? Colors[color] : Colors.textMuted} />
        </Touch>
      );
    })}
  </View>
);

const styles = themedStyles(() => ({
  row: { paddingLeft: Spacing.sm, paddingRight: Spacing.md, paddingBottom: Spacing.sm },
  thread: {
    position: 'absolute',
    top: AVATAR,
    bottom: 0,
    left: Spacing.sm + AVATAR / 2 - 1,
    width: 2,
    backgroundColor: Colors.borderFaint,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: AVATAR },
  about: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.xs,
  },
  remove: { marginVertical: -6, marginRight: -14 },
  below: { paddingLeft: AVATAR + Spacing.sm },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.md },
  action: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, minHeight: 36 },
  summary: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginLeft: 'auto' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  picker: { flexDirection: 'row', gap: Spacing.sm, paddingBottom: Spacing.sm },
  kind: {
    width: 40,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: Radius.sm,
  },
  chosen: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
}));

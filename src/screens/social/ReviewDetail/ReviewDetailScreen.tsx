import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import { reviews, type Review } from '../../../api/reviews';
import type { MainStackParams } from '../../../app/navigation/params';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Page } from '../../../components/pages/Page';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { ask } from '../../../feedback/ask';
import { useClosePage } from '../../../hooks/useClosePage';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import { useNotifications } from '../../../session/NotificationsProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { CommentComposer, type ComposerHandle } from './CommentComposer';
import { CommentThreads } from './CommentThreads';
import type { Draft } from './useCommentDraft';
import { usePostComment } from './usePostComment';
import { messageOr, useReview } from './useReview';

export function ReviewDetailScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'ReviewDetail'>>();
  const record = useReview(params.reviewUuid);
  const { post, isPosting, justPosted } = usePostComment(record);
  const composer = useRef<ComposerHandle>(null);
  const [openThreads, setOpenThreads] = useState<ReadonlySet<string>>(() => new Set());
  const { data: review } = record;
  // Opening the review has marked its notifications as read: the bell counts again.
  const onLeave = useEffectEvent(useNotifications().refreshUnread);
  useEffect(() => () => void onLeave(), []);

  if (!review) return <RecordPlaceholder record={record} />;
  const toggle = (comment: string, isOpen?: boolean) => {
    const opens = isOpen ?? !openThreads.has(comment);
    setOpenThreads((now) => new Set([...now, comment].filter((each) => opens || each !== comment)));
  };
  const postAndShow = async (draft: Draft) => {
    const isPosted = await post(draft);
    // The new answer stands last, in the part of a long thread that is folded.
    if (isPosted && draft.target) toggle(draft.target.uuid, true);
    return isPosted;
  };
  return (
    <Page right={<ReviewControls review={review} />} edges={['top', 'bottom']}>
      <CommentThreads
        review={review}
        record={record}
        openThreads={openThreads}
        onToggle={toggle}
        onReply={(target) => composer.current?.reply(target)}
        justPosted={justPosted}
        soughtBy={params}
      />
      <CommentComposer
        ref={composer}
        reviewUuid={params.reviewUuid}
        onPost={postAndShow}
        isPosting={isPosting}
      />
    </Page>
  );
}

function ReviewControls({ review }: { review: Review }) {
  const { user } = useAuth();
  const navigation = useNavigation();
  const closePage = useClosePage();
  const cache = useQueryClient();
  const { send } = useSend();
  const { uuid: reviewUuid } = review;
  const isOwn = !!user && review.author_uuid === user.uuid;
  const mayRemove = isOwn || user?.role === 'super_admin';
  if (!mayRemove && user?.role !== 'admin') return <View style={styles.nothing} />;

  const remove = async () => {
    const isRemoved = await send(() => reviews.remove(reviewUuid), {
      done: 'Revue supprimée',
      refusal: 'Suppression impossible.',
      failure: messageOr('Suppression impossible.'),
    });
    if (!isRemoved) return;
    cache.removeQueries({ queryKey: ['review', reviewUuid], exact: true });
    closePage();
  };
  const askToRemove = () =>
    ask(
      'Supprimer cette revue ?',
      'Cette action est irréversible. La revue et tous ses commentaires seront supprimés définitivement.',
      { yes: 'Supprimer', onYes: remove, isDestructive: true, by: 'phone', cancelable: true },
    );
  return (
    <View style={styles.controls}>
      <Touch
        label="Modifier la revue"
        onPress={() => navigation.navigate('BookReview', { reviewUuid, editMode: true })}
        style={[layout.tap, styles.edit]}
      >
        <Icon name="edit-3" size={14} />
        <Text maxFontSizeMultiplier={1.4} style={texts.link}>
          Modifier
        </Text>
      </Touch>
      {mayRemove && (
        <IconTouchable
          name="trash-2"
          size={18}
          color={Colors.danger}
          accessibilityLabel="Supprimer la revue"
          onPress={askToRemove}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  // As wide as the back button, so that the title stays in the middle.
  nothing: { width: 50 },
  controls: { flexDirection: 'row', alignItems: 'center' },
  edit: { flexDirection: 'row', gap: Spacing.xs },
}));

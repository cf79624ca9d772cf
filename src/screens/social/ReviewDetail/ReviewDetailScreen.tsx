import { useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { KeyboardAvoidingView, Text, View } from 'react-native';

import type { Review } from '../../../api/reviews';
import { useAuth } from '../../../app/AuthProvider';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Touch } from '../../../components/buttons/Touch';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Page } from '../../../components/pages/Page';
import { RecordPlaceholder } from '../../../components/pages/RecordPlaceholder';
import { ask } from '../../../feedback/ask';
import { useClosePage } from '../../../hooks/useClosePage';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { CommentComposer, type ComposerHandle } from './CommentComposer';
import { CommentThreads } from './CommentThreads';
import type { Draft } from './useCommentDraft';
import { useReview } from './useReview';

/** A review, what members say of it, and a field to answer them. */
export function ReviewDetailScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'ReviewDetail'>>();
  const { t } = useLanguage();
  const page = useReview(params.reviewUuid);
  const composer = useRef<ComposerHandle>(null);
  const [open, setOpen] = useState<ReadonlySet<string>>(() => new Set());
  const { review } = page;

  if (!review) {
    return <RecordPlaceholder title={t('reviewDetail.title')} record={page.record} />;
  }
  const turn = (question: string, isOpen = !open.has(question)) =>
    setOpen((now) => new Set([...now, question].filter((each) => isOpen || each !== question)));
  const post = async (draft: Draft) => {
    const isPosted = await page.post(draft);
    // The newest answer comes last, where a long thread is folded.
    if (isPosted && draft.target) turn(draft.target.uuid, true);
    return isPosted;
  };
  return (
    <Page
      title={t('reviewDetail.title')}
      right={<ReviewControls review={review} onRemove={page.remove} />}
      edges={['top', 'bottom']}
    >
      <KeyboardAvoidingView behavior="padding" style={layout.fill}>
        <CommentThreads
          page={page}
          review={review}
          open={open}
          onTurn={turn}
          onReply={(target) => composer.current?.reply(target)}
          soughtBy={params}
        />
        <CommentComposer
          ref={composer}
          review={params.reviewUuid}
          onPost={post}
          isPosting={page.isPosting}
        />
      </KeyboardAvoidingView>
    </Page>
  );
}

interface ControlsProps {
  review: Review;
  onRemove: () => Promise<boolean>;
}

/** For the author and for administrators, who correct reviews; only the highest removes one. */
function ReviewControls({ review, onRemove }: ControlsProps) {
  const { user } = useAuth();
  const navigation = useAppNavigation();
  const closePage = useClosePage();
  const isOwn = !!user && review.author_uuid === user.uuid;
  const mayRemove = isOwn || user?.role === 'super_admin';
  if (!mayRemove && user?.role !== 'admin') return <View style={styles.nothing} />;

  const remove = async () => {
    if (await onRemove()) closePage();
  };
  const askToRemove = () =>
    ask(
      'Supprimer cette revue ?',
      'Cette action est irréversible. La revue et tous ses commentaires seront supprimés définitivement.',
      { yes: 'Supprimer', onYes: remove, isDestructive: true, by: 'phone', cancelable: true },
    );
  const { uuid: reviewUuid } = review;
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
  nothing: { width: 50 },
  controls: { flexDirection: 'row', alignItems: 'center' },
  edit: { flexDirection: 'row', gap: Spacing.xs },
}));

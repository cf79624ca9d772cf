import { useEffect, useRef, useState } from 'react';
import { Text, View, type FlatList } from 'react-native';

import { reviews, type Review, type ReviewComment } from '../../../api/reviews';
import type { MainStackParams } from '../../../app/navigation/params';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { useToggle } from '../../../hooks/useToggle';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { CommentItem, insetOf } from './CommentItem';
import { FullReview } from './FullReview';
import { ownReaction, withReaction } from './reactions';
import { threadRows, type ThreadRow } from './threadRows';
import type { Draft } from './useCommentDraft';
import { messageOr, type ReviewRecord } from './useReview';

const BEFORE_SCROLL_MS = 300;
const ESTIMATED_ROW_HEIGHT = 80;
const MOST_TRIES = 40;

interface Props {
  review: Review;
  record: ReviewRecord;
  openThreads: ReadonlySet<string>;
  onToggle: (comment: string) => void;
  onReply: (target: Draft['target']) => void;
  justPosted?: string;
  /** The route's params: a new object at each visit, which brings its comment into view again. */
  soughtBy: MainStackParams['ReviewDetail'];
}

const keyOf = (row: ThreadRow) => (row.comment ? row.comment.uuid : `showmore-${row.root}`);

export function CommentThreads({
  review,
  record,
  openThreads,
  onToggle,
  onReply,
  justPosted,
  soughtBy,
}: Props) {
  const { isOn: hasReacted, toggle: react } = useCommentReactions(record);
  const [picker, setPicker] = useState<string | null>(null);
  const rows = threadRows(review.comments ?? [], openThreads);
  const { sought, seek } = useSought(soughtBy, justPosted);
  const { measureReview, scrollToFirst, list, ...scrolling } = useScrolling(rows, sought);

  const reply = (target: Draft['target']) => {
    setPicker(null);
    onReply(target);
    // The keyboard would cover the comment.
    seek(target?.uuid);
  };
  return (
    <PaginatedFlatList
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item: row }) =>
        row.comment ? (
          <CommentItem
            reviewUuid={review.uuid}
            comment={row.comment}
            depth={row.depth}
            hasReacted={hasReacted}
            onReact={react}
            isPicking={picker === row.comment.uuid}
            onPick={setPicker}
            onReply={reply}
          />
        ) : (
          <Fold {...row} onPress={() => onToggle(row.root)} />
        )
      }
      ListHeaderComponent={
        <View onLayout={({ nativeEvent }) => measureReview(nativeEvent.layout.height)}>
          <FullReview
            review={review}
            record={record}
            onShowComments={rows.length > 0 ? scrollToFirst : undefined}
          />
        </View>
      }
      ListEmptyComponent={
        <Text style={[texts.muted, styles.nothing]}>Aucun commentaire. Soyez le premier !</Text>
      }
      ListFooterComponent={null}
      refreshing={record.isRefreshing}
      onRefresh={() => void record.refresh()}
      {...scrolling}
      style={layout.fill}
    />
  );
}

function useCommentReactions({ uuid, data: review, answer, keep }: ReviewRecord) {
  const reactionTo = (comment: string, comments?: ReviewComment[]) =>
    ownReaction(comments?.find((each) => each.uuid === comment)?.reactions);
  return useToggle({
    said: (comment) => reactionTo(comment, review?.comments),
    saidAt: answer,
    send: async (key, wanted, held) => {
      // Sending the same reaction once more removes it.
      const reply = await reviews.react(uuid, key, String(wanted || held), wanted !== false);
      const react = (comment: ReviewComment) =>
        comment.uuid === key
          ? { ...comment, reactions: withReaction(comment.reactions, wanted && String(wanted)) }
          : comment;
      if (reply.success) keep((now) => ({ ...now, comments: now.comments?.map(react) }));
      return reply;
    },
    failure: messageOr('Erreur.', 'Erreur réseau.'),
  });
}

type Sought = Pick<MainStackParams['ReviewDetail'], 'scrollCommentUuid'>;

/** The comment to bring into view: the route's, then one that is being answered or was just posted. */
function useSought(soughtBy: Sought, justPosted?: string) {
  const [known, setKnown] = useState({ soughtBy, justPosted, sought: soughtBy });
  const seek = (comment?: string) =>
    setKnown({ soughtBy, justPosted, sought: { scrollCommentUuid: comment } });
  if (known.soughtBy !== soughtBy) setKnown({ soughtBy, justPosted, sought: soughtBy });
  else if (known.justPosted !== justPosted) seek(justPosted);
  return { sought: known.sought, seek };
}

/** Scrolls once to each new `sought`, and to the first comment on request. */
function useScrolling(rows: ThreadRow[], sought: Sought) {
  const list = useRef<FlatList<ThreadRow>>(null);
  const reviewHeight = useRef(0);
  const reached = useRef<Sought | null>(null);
  /** How often scrolling has failed because the list had not drawn the row yet. */
  const [missed, setMissed] = useState(0);
  const { scrollCommentUuid: uuid } = sought;
  const place = uuid ? rows.findIndex(({ comment }) => comment?.uuid === uuid) : -1;

  useEffect(() => {
    if (place < 0 || reached.current === sought) return;
    const timer = setTimeout(() => {
      reached.current = sought;
      setMissed(0);
      list.current?.scrollToIndex({ index: place, viewPosition: 0.5 });
    }, BEFORE_SCROLL_MS);
    return () => clearTimeout(timer);
  }, [place, sought, missed]);

  return {
    list,
    // FlatList can scroll only to rows that it has drawn. Until the row is among them it draws ahead,
    // and gives up when the member scrolls.
    ...(missed > 0 && {
      windowSize: rows.length + 1,
      maxToRenderPerBatch: 30,
      onScroll: () => {
        reached.current = sought;
        setMissed(0);
      },
    }),
    measureReview: (height: number) => {
      reviewHeight.current = height;
    },
    scrollToFirst: () => list.current?.scrollToOffset({ offset: reviewHeight.current }),
    onScrollToIndexFailed: ({ index }: { index: number }) => {
      if (missed === MOST_TRIES) {
        list.current?.scrollToOffset({
          offset: reviewHeight.current + index * ESTIMATED_ROW_HEIGHT,
        });
        return;
      }
      reached.current = null;
      setMissed(missed + 1);
    },
  };
}

interface FoldProps {
  hidden: number;
  isOpen: boolean;
  onPress: () => void;
}

function Fold({ hidden, isOpen, onPress }: FoldProps) {
  const label = isOpen ? 'Masquer les réponses' : `Voir les ${hidden} réponses`;
  return (
    <Touch label={label} onPress={onPress} style={[styles.fold, { marginLeft: insetOf(1) }]}>
      <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={14} />
      <Text style={texts.link}>
        {isOpen ? label : `Voir les ${hidden} réponse${hidden > 1 ? 's' : ''}`}
      </Text>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  nothing: { padding: Spacing.md, textAlign: 'center' },
  fold: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    marginBottom: Spacing.md,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
}));

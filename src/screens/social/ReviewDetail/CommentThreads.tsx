import { useEffect, useRef, useState } from 'react';
import { Text, View, type FlatList } from 'react-native';

import type { Review } from '../../../api/reviews';
import type { MainStackParams } from '../../../app/navigation/params';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { CommentItem, insetOf } from './CommentItem';
import { ReviewCard } from './ReviewCard';
import { threadRows, type ThreadRow } from './threadRows';
import type { Draft } from './useCommentDraft';
import type { useReview } from './useReview';

const BEFORE_SCROLL = 300;
/** A row's height, as long as it has not been drawn. */
const USUAL_HEIGHT = 80;
const MOST_TRIES = 40;

interface Props {
  page: ReturnType<typeof useReview>;
  review: Review;
  /** The questions of which all answers show. */
  open: ReadonlySet<string>;
  onTurn: (question: string) => void;
  onReply: (target: Draft['target']) => void;
  /** What led here: its comment comes into view, once for each time that the member is led here. */
  soughtBy: MainStackParams['ReviewDetail'];
}

const keyOf = (row: ThreadRow) => (row.comment ? row.comment.uuid : `showmore-${row.root}`);

/** The review and, below it, its comments with their answers. */
export function CommentThreads({ page, review, open, onTurn, onReply, soughtBy }: Props) {
  // One by one: the rows are drawn again only when what they use has changed.
  const { comments, hasReacted, react, removeComment, refresh, newest } = page;
  const [picker, setPicker] = useState<string | null>(null);
  const rows = threadRows(comments, open);
  const { lead, leadTo } = useLead(soughtBy, newest);
  const { measureCard, scrollToFirst, list, ...scrolling } = useScrolling(rows, lead);

  const reply = (target: Draft['target']) => {
    setPicker(null);
    onReply(target);
    // The keyboard comes up over it.
    leadTo(target?.uuid);
  };
  return (
    <PaginatedFlatList
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item: row }) =>
        row.comment ? (
          <CommentItem
            comment={row.comment}
            depth={row.depth}
            hasReacted={hasReacted}
            onReact={react}
            isPicking={picker === row.comment.uuid}
            onPick={setPicker}
            onReply={reply}
            onRemove={removeComment}
          />
        ) : (
          <Fold {...row} onPress={() => onTurn(row.root)} />
        )
      }
      ListHeaderComponent={
        <View onLayout={({ nativeEvent }) => measureCard(nativeEvent.layout.height)}>
          <ReviewCard
            review={review}
            isLiking={page.isLiking}
            onLike={page.toggleLike}
            onShowComments={rows.length > 0 ? scrollToFirst : undefined}
          />
        </View>
      }
      ListEmptyComponent={
        <Text style={[texts.muted, styles.nothing]}>Aucun commentaire. Soyez le premier !</Text>
      }
      ListFooterComponent={null}
      refreshing={page.isRefreshing}
      onRefresh={() => void refresh()}
      {...scrolling}
      keyboardShouldPersistTaps="handled"
      style={layout.fill}
    />
  );
}

type Lead = Pick<MainStackParams['ReviewDetail'], 'scrollCommentUuid'>;

/** What the member was led here for; then the comment that they answer, and the one that they have written. */
function useLead(soughtBy: Lead, newest?: string) {
  const [known, setKnown] = useState({ soughtBy, newest, lead: soughtBy });
  const leadTo = (comment?: string) =>
    setKnown({ soughtBy, newest, lead: { scrollCommentUuid: comment } });
  if (known.soughtBy !== soughtBy) setKnown({ soughtBy, newest, lead: soughtBy });
  else if (known.newest !== newest) leadTo(newest);
  return { lead: known.lead, leadTo };
}

/** Brings a comment into view: the first one, or the one that the lead names. */
function useScrolling(rows: ThreadRow[], soughtBy: Lead) {
  const list = useRef<FlatList<ThreadRow>>(null);
  const cardHeight = useRef(0);
  const followed = useRef<Lead | null>(null);
  /** How often the row was not there yet. */
  const [missed, setMissed] = useState(0);
  const { scrollCommentUuid: sought } = soughtBy;
  const place = sought ? rows.findIndex(({ comment }) => comment?.uuid === sought) : -1;

  useEffect(() => {
    if (place < 0 || followed.current === soughtBy) return;
    const timer = setTimeout(() => {
      followed.current = soughtBy;
      setMissed(0);
      list.current?.scrollToIndex({ index: place, viewPosition: 0.5 });
    }, BEFORE_SCROLL);
    return () => clearTimeout(timer);
  }, [place, soughtBy, missed]);

  return {
    list,
    // A list scrolls to rows that it has drawn: until then it draws on, beyond what shows, unless the
    // member scrolls.
    ...(missed > 0 && {
      windowSize: rows.length + 1,
      maxToRenderPerBatch: 30,
      onScroll: () => {
        followed.current = soughtBy;
        setMissed(0);
      },
    }),
    measureCard: (height: number) => {
      cardHeight.current = height;
    },
    scrollToFirst: () => list.current?.scrollToOffset({ offset: cardHeight.current }),
    onScrollToIndexFailed: ({ index }: { index: number }) => {
      if (missed === MOST_TRIES) {
        list.current?.scrollToOffset({ offset: cardHeight.current + index * USUAL_HEIGHT });
        return;
      }
      followed.current = null;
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

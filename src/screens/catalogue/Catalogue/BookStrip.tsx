import { useEffect, useRef, useState, type ReactElement } from 'react';
import {
  FlatList,
  ScrollView,
  View,
  type ListRenderItem,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
} from 'react-native';

import type { Book } from '../../../api/books';
import { CARD_WIDTH } from '../../../components/book/CardFrame';
import { Icon } from '../../../components/icons/Icon';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { a11yHidden } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

export interface BookListProps {
  books: Book[];
  renderBook: ListRenderItem<Book>;
  end: ReactElement;
  onEndReached: () => void;
  refreshControl: ReactElement<RefreshControlProps>;
}

export const keyOf = ({ uuid }: Book) => uuid;

const GAP = 12;
const END_TOLERANCE = 8;

const Gap = () => <View style={{ width: GAP }} />;

const cardLayout = (_books: unknown, index: number) => ({
  length: CARD_WIDTH + GAP,
  offset: Spacing.md + index * (CARD_WIDTH + GAP),
  index,
});

/** The page around the row can be pulled down, and scrolls on small phones. */
export function BookStrip({ books, renderBook, end, onEndReached, refreshControl }: BookListProps) {
  const strip = useRef<FlatList<Book>>(null);
  const offset = useRef(0);
  const [hints, setHints] = useState({ left: false, right: true });

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    offset.current = contentOffset.x;
    const left = contentOffset.x > END_TOLERANCE;
    const longest = contentSize.width - layoutMeasurement.width;
    const right = longest <= 0 || contentOffset.x < longest - END_TOLERANCE;
    if (left !== hints.left || right !== hints.right) setHints({ left, right });
  };

  // Some phones scroll a row back to its start while another tab is in front.
  useOnFocus(() => {
    if (offset.current === 0) return;
    const x = offset.current;
    setTimeout(() => strip.current?.scrollToOffset({ offset: x, animated: false }));
  });

  // The row can be pulled from anywhere. It starts again at once: the member may swipe on while it loads.
  const { refreshing } = refreshControl.props;
  useEffect(() => {
    if (refreshing) strip.current?.scrollToOffset({ offset: 0, animated: false });
  }, [refreshing]);

  return (
    <ScrollView
      contentContainerStyle={styles.page}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      refreshControl={refreshControl}
    >
      <View>
        <FlatList
          ref={strip}
          horizontal
          data={books}
          keyExtractor={keyOf}
          renderItem={renderBook}
          getItemLayout={cardLayout}
          ItemSeparatorComponent={Gap}
          contentContainerStyle={styles.content}
          ListFooterComponent={end}
          onEndReached={onEndReached}
          onEndReachedThreshold={0.5}
          onScroll={onScroll}
          scrollEventThrottle={16}
          initialNumToRender={6}
          maxToRenderPerBatch={4}
          windowSize={7}
          removeClippedSubviews
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
        />
        {hints.left && <Hint side="left" />}
        {hints.right && <Hint side="right" />}
      </View>
    </ScrollView>
  );
}

const Hint = ({ side }: { side: 'left' | 'right' }) => (
  <View {...a11yHidden} style={[styles.hint, side === 'left' ? styles.left : styles.right]}>
    <Icon name={`chevron-${side}`} size={18} color={Colors.gold} />
  </View>
);

const styles = themedStyles(() => ({
  page: { paddingBottom: 100 },
  content: {
    paddingVertical: Spacing.sm,
    paddingLeft: Spacing.md,
    paddingRight: Spacing.sm,
  },
  hint: {
    position: 'absolute',
    top: 130,
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    opacity: 0.9,
    pointerEvents: 'none',
  },
  left: { left: 2 },
  right: { right: 2 },
}));

import { useNavigation } from '@react-navigation/native';
import { useEffect, useState, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  FlatList,
  Platform,
  Text,
  View,
  type ListRenderItem,
} from 'react-native';

import type { Book } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { RefreshControl } from '../../../platform/views/RefreshControl';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BookHorizontalCard, BookSkeletons } from './BookHorizontalCard';
import { BookStrip, keyOf, type BookListProps } from './BookStrip';
import { BookSummarySheet } from './BookSummarySheet';
import type { ViewMode } from './FilterRow';
import type { useCatalogueList } from './useCatalogueList';
import { useHearts } from './useHearts';

interface Props {
  list: ReturnType<typeof useCatalogueList>;
  isLoading: boolean;
  viewMode: ViewMode;
  isReview: boolean;
  isAdmin: boolean;
  isRefreshing: boolean;
  onRefresh: () => void;
  /** Shown when there are no books. */
  children: ReactNode;
}

export function BookResults({
  list,
  isLoading,
  viewMode,
  isReview,
  isAdmin,
  isRefreshing,
  onRefresh,
  children,
}: Props) {
  const navigation = useNavigation();
  const hearts = useHearts(list.books);
  const [summary, setSummary] = useState<Book | null>(null);
  const showSummary = (book: Book) => {
    void haptic('light');
    setSummary(book);
  };
  const openBook = (book: Book) =>
    navigation.navigate('BookDetail', { bookUuid: book.uuid, book, adminMode: isAdmin });

  const renderBook: ListRenderItem<Book> = ({ item }) => (
    <BookHorizontalCard
      book={item}
      isReview={isReview}
      isAdmin={isAdmin}
      isWished={hearts.isOn(item.uuid)}
      onToggleWishlist={hearts.toggle}
      onShowSummary={showSummary}
      cardStyle={viewMode === 'grid' && styles.column}
    />
  );

  if (isLoading) return <BookSkeletons viewMode={viewMode} />;
  if (list.books.length === 0) return children;
  const BookList = viewMode === 'grid' ? BookGrid : BookStrip;
  return (
    <>
      <FadeIn>
        <BookList
          // Another list starts at its first book.
          key={list.name}
          books={list.books}
          renderBook={renderBook}
          end={
            <ListEnd
              isLoading={list.isLoadingMore}
              hasMore={list.hasMore}
              onRetry={list.hasNextFailed && list.loadNext}
              isBesideBooks={viewMode === 'list'}
            />
          }
          onEndReached={list.loadNext}
          refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
        />
      </FadeIn>
      <BookSummarySheet book={summary} onClose={() => setSummary(null)} onOpenBook={openBook} />
    </>
  );
}

function BookGrid({ books, renderBook, end, onEndReached, refreshControl }: BookListProps) {
  const tabBarScroll = useTabBarScroll();
  return (
    <FlatList
      data={books}
      keyExtractor={keyOf}
      renderItem={renderBook}
      numColumns={2}
      columnWrapperStyle={styles.pair}
      contentContainerStyle={styles.grid}
      ListFooterComponent={end}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      refreshControl={refreshControl}
      // A FlatList with columns counts rows, here of two books.
      initialNumToRender={4}
      maxToRenderPerBatch={3}
      windowSize={7}
      removeClippedSubviews
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      {...tabBarScroll}
    />
  );
}

interface ListEndProps {
  isLoading: boolean;
  hasMore: boolean;
  onRetry: (() => void) | false;
  isBesideBooks: boolean;
}

/**
 * Always of the same size: a FlatList that changes its length reports its end again, and would ask for
 * a refused page without pause.
 */
function ListEnd({ isLoading, hasMore, onRetry, isBesideBooks }: ListEndProps) {
  const notice = () => {
    if (isLoading) {
      return (
        <>
          <Spinner />
          {isBesideBooks && <Text style={texts.small}>Chargement…</Text>}
        </>
      );
    }
    if (onRetry) {
      return (
        <Button
          size="card"
          look="outline"
          icon="refresh-cw"
          label="Réessayer"
          onPress={() => onRetry()}
        />
      );
    }
    if (hasMore) return null;
    return (
      <>
        <Icon name="check" size={14} color={Colors.textMuted} />
        <Text style={texts.small}>Fin de la liste</Text>
      </>
    );
  };
  return <View style={[styles.end, isBesideBooks && styles.besideBooks]}>{notice()}</View>;
}

function FadeIn({ children }: { children: ReactNode }) {
  const reduceMotion = useReduceMotion();
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (reduceMotion) {
      opacity.setValue(1);
      return;
    }
    const fade = Animated.timing(opacity, {
      toValue: 1,
      duration: 250,
      easing: Easing.bezier(0, 0, 0.58, 1),
      useNativeDriver: Platform.OS !== 'web',
    });
    fade.start();
    return () => fade.stop();
  }, [opacity, reduceMotion]);

  return <Animated.View style={[layout.fill, { opacity }]}>{children}</Animated.View>;
}

const styles = themedStyles(() => ({
  column: { flex: 1, width: '100%' },
  // A margin, not a `gap` of the list: FlatList adds up the rows' heights to know where it is.
  pair: { gap: 12, marginBottom: 12 },
  grid: { paddingTop: Spacing.sm, paddingHorizontal: Spacing.md, paddingBottom: 88 },
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    height: 44,
  },
  besideBooks: { flexDirection: 'column', width: 132, height: 272 },
}));

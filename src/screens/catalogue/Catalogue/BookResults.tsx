import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  Easing,
  type ListRenderItem,
  Platform,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { Book } from '../../../api/books';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useReduceMotion } from '../../../hooks/useReduceMotion';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { haptic } from '../../../utils/haptic';
import { BookGrid } from './BookGrid';
import { BookHorizontalCard, BookSkeletons } from './BookHorizontalCard';
import { BookStrip } from './BookStrip';
import { SummarySheet } from './BookSummarySheet';
import type { ViewMode } from './FilterRow';
import type { useCatalogueList } from './useCatalogueList';

const SHEET_LEAVES = 200;

interface Props {
  list: ReturnType<typeof useCatalogueList>;
  /** An answer to what was typed last is still to come. */
  isLoading: boolean;
  viewMode: ViewMode;
  isReview: boolean;
  isAdmin: boolean;
  wished: ReadonlySet<string>;
  onToggleWish: (uuid: string) => void;
  isRefreshing: boolean;
  onRefresh: () => void;
  /** What stands there when no book does. */
  children: ReactNode;
  t: Translate;
}

export function BookResults({
  list,
  isLoading,
  viewMode,
  isReview,
  isAdmin,
  wished,
  onToggleWish,
  isRefreshing,
  onRefresh,
  children,
  t,
}: Props) {
  const navigation = useAppNavigation();
  const [summary, setSummary] = useState<Book | null>(null);
  const showSummary = (book: Book) => {
    void haptic('light');
    setSummary(book);
  };
  const openBook = (book: Book) => {
    setSummary(null);
    setTimeout(
      () => navigation.navigate('BookDetail', { bookUuid: book.uuid, book, adminMode: isAdmin }),
      SHEET_LEAVES,
    );
  };

  const renderBook: ListRenderItem<Book> = ({ item }) => (
    <BookHorizontalCard
      b={item}
      t={t}
      reviewMode={isReview}
      isAdmin={isAdmin}
      nav={navigation}
      wishlistHas={wished.has(item.uuid)}
      onToggleWishlist={onToggleWish}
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
          // Another list starts at its own beginning.
          key={list.key}
          books={list.books}
          renderBook={renderBook}
          isLoadingMore={list.isLoadingMore}
          hasMore={list.hasMore}
          hasNextFailed={list.hasNextFailed}
          onEndReached={list.loadNext}
          isRefreshing={isRefreshing}
          onRefresh={onRefresh}
        />
      </FadeIn>
      <SummarySheet
        book={summary}
        onClose={() => setSummary(null)}
        onOpenBook={openBook}
        t={t}
      />
    </>
  );
}

interface FadeInProps {
  children: ReactNode;
  duration?: number;
  style?: StyleProp<ViewStyle>;
}

/** Lets its content come up softly when it is first shown. */
function FadeIn({ children, duration = 250, style }: FadeInProps) {
  const reduceMotion = useReduceMotion();
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    if (reduceMotion) {
      opacity.setValue(1);
      return;
    }
    const fade = Animated.timing(opacity, {
      toValue: 1,
      duration,
      easing: Easing.bezier(0, 0, 0.58, 1),
      useNativeDriver: Platform.OS !== 'web',
    });
    fade.start();
    return () => fade.stop();
  }, [opacity, duration, reduceMotion]);

  return <Animated.View style={[{ flex: 1, opacity }, style]}>{children}</Animated.View>;
}

const styles = themedStyles(() => ({
  column: { flex: 1, width: '100%' },
}));

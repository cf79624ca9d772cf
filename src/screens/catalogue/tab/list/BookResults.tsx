import { useState, type ReactNode } from 'react';
import type { ListRenderItem } from 'react-native';

import type { Book } from '../../../../api/books';
import { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { haptic } from '../../../../utils/haptic';
import { SummarySheet } from '../SummarySheet';
import { BookHorizontalCard } from '../cards/BookHorizontalCard';
import { FadeIn } from '../cards/FadeIn';
import type { useCatalogueList } from '../data/useCatalogueList';
import type { ViewMode } from '../filters/FilterRow';
import { BookGrid } from './BookGrid';
import { BookSkeletons } from './BookSkeletons';
import { BookStrip } from './BookStrip';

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

const styles = themedStyles(() => ({
  column: { flex: 1, width: '100%' },
}));

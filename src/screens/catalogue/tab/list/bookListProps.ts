import type { ListRenderItem } from 'react-native';

import type { Book } from '../../../../api/books';

/** What the two ways of laying out the books have in common. */
export interface BookListProps {
  books: Book[];
  renderBook: ListRenderItem<Book>;
  isLoadingMore: boolean;
  hasMore: boolean;
  /** The next page did not come, and is asked for again by `onEndReached`. */
  hasNextFailed: boolean;
  onEndReached: () => void;
  isRefreshing: boolean;
  onRefresh: () => void;
}

export const bookKey = ({ uuid }: Book) => uuid;

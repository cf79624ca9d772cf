import {
  ActivityIndicator,
  type ListRenderItem,
  type StyleProp,
  Text,
  View,
  type ViewStyle,
} from 'react-native';

import type { Book } from '../../../api/books';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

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

interface Props {
  isLoading: boolean;
  hasMore: boolean;
  /** Offered after a page that did not come. */
  onRetry: (() => void) | false;
  loadingText?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Keeps its size whatever it says: a list that changes its length reports its end again, and would
 * ask for a refused page without pause.
 */
export function ListEnd({ isLoading, hasMore, onRetry, loadingText, style }: Props) {
  return (
    <View style={[styles.end, style]}>
      {isLoading ? (
        <>
          <ActivityIndicator size="small" color={Colors.gold} />
          {loadingText ? <Text style={styles.text}>{loadingText}</Text> : null}
        </>
      ) : onRetry ? (
        <ActionButton icon="refresh-cw" label="Réessayer" onPress={onRetry} />
      ) : hasMore ? null : (
        <>
          <Icon name="check" size={14} color={Colors.textMuted} />
          <Text style={styles.text}>Fin de la liste</Text>
        </>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  end: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    height: 44,
  },
  text: {
    flexShrink: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));

import { memo } from 'react';
import { Text, View } from 'react-native';

import { Spinner } from '../../platform/views/Spinner';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';

interface Props {
  loadingMore: boolean;
  hasMore: boolean;
  isEmpty: boolean;
}

/**
 * Keeps its height while more pages exist: FlatList reports its end again whenever its length
 * changes, and would ask for a failed page without pause.
 */
export const ListFooter = memo(function ListFooter({ loadingMore, hasMore, isEmpty }: Props) {
  if (loadingMore) {
    return (
      <View style={styles.footer}>
        <Spinner />
        <Text style={styles.text}>Chargement…</Text>
      </View>
    );
  }
  if (isEmpty) return null;
  if (hasMore) return <View style={styles.footer} />;
  return (
    <View style={styles.footer}>
      <View style={styles.line} />
      <Text style={styles.text}>— fin de la liste —</Text>
      <View style={styles.line} />
    </View>
  );
});

const styles = themedStyles(() => ({
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    height: 56,
  },
  line: { flex: 1, maxWidth: 60, height: 1, backgroundColor: Colors.borderFaint },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
}));

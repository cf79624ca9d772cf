/*
 * Lists the book's publishing facts and condition as rows of name and value, leaving out those
 * that are not known.
 */
import { Text, View } from 'react-native';

import type { Book } from '../../../../api/books';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { SectionTitle } from '../SectionTitle';

export function Information({ book }: { book: Book }) {
  // Drops empty values and zeros, also a zero kept as text: pages "0" goes. A publisher's name
  // survives the number test because Number gives NaN for it, and NaN is not equal to 0.
  const rows = [
    ['Éditeur', book.publisher],
    ['Année', book.published_year],
    ['Pages', book.pages],
    ['Langue', book.language],
    ['État', book.condition_state],
  ].filter(([, value]) => value && Number(value) !== 0);
  // The heading stays even if no row is left.
  return (
    <View>
      <SectionTitle>Informations</SectionTitle>
      {rows.map(([name, value]) => (
        <View key={name} style={styles.row}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    gap: Spacing.md,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  name: { width: 80, color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14 },
  value: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    textAlign: 'right',
  },
}));

import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import { a11yBtn, a11yHdr, a11yLive, minHitSlop } from '../../../../utils/a11y';
import { Icon } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import type { OutsideSearch } from '../data/useOutsideSearch';
import { ExternalBookCard } from './ExternalBookCard';

interface Props {
  search: OutsideSearch;
  onOpenSalons: () => void;
}

/** What the online libraries have of a book that the catalogue lacks, or whom to ask. */
export function OutsideResults({ search, onOpenSalons }: Props) {
  const { results, isSearching, hasSearched, isAdding, isAdded, add } = search;
  if (isSearching) {
    return (
      <View {...a11yLive()} style={styles.searching}>
        <ActivityIndicator size="small" color={Colors.gold} />
        <Text style={styles.text}>Recherche dans les bibliothèques en ligne…</Text>
      </View>
    );
  }
  if (results.length > 0) {
    return (
      <View style={styles.results}>
        <Text {...a11yHdr(2)} style={styles.heading}>
          Trouvés en ligne ({results.length})
        </Text>
        <Text style={styles.text}>
          Ces livres ne sont pas encore au catalogue. Ajoutez-les à votre wishlist pour qu&apos;ils
          soient proposés à l&apos;équipe.
        </Text>
        {results.map((book, place) => (
          <ExternalBookCard
            key={place}
            book={book}
            isAdded={isAdded(book)}
            isBusy={isAdding}
            onAdd={() => void add(book)}
          />
        ))}
      </View>
    );
  }
  if (!hasSearched) return null;
  return (
    <View style={styles.nothing}>
      <Text style={[styles.text, styles.centred]}>
        Aucun résultat trouvé non plus dans les bibliothèques en ligne.
      </Text>
      <Text style={[styles.text, styles.centred]}>
        Demandez conseil à la communauté dans les salons Corvane — un autre membre connaît peut-être
        ce livre.
      </Text>
      <Pressable
        {...a11yBtn('Discuter de ce livre dans les salons Corvane')}
        hitSlop={minHitSlop}
        onPress={onOpenSalons}
        style={({ pressed }) => [styles.salons, pressed && styles.pressed]}
      >
        <Icon name="message-circle" size={16} color={Colors.gold} />
        <Text style={styles.salonsText}>Discuter dans les salons</Text>
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  searching: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  results: { alignSelf: 'stretch', gap: 12 },
  nothing: { alignItems: 'center', gap: 12 },
  heading: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18 },
  text: {
    flexShrink: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 19,
  },
  centred: { textAlign: 'center' },
  salons: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 44,
    paddingHorizontal: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  pressed: { opacity: 0.8 },
  salonsText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 14 },
}));

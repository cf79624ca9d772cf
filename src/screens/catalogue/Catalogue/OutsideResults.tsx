import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import type { ExternalBook } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, a11yLive, minHitSlop } from '../../../utils/a11y';
import type { OutsideSearch } from './useOutsideSearch';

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

const SOURCES = new Map([
  ['google_books', 'Google Books'],
  ['open_library', 'Open Library'],
]);

interface ExternalBookCardProps {
  book: ExternalBook;
  isAdded: boolean;
  isBusy: boolean;
  onAdd: () => void;
}

/** A book that the online libraries know and the catalogue does not. */
function ExternalBookCard({ book, isAdded, isBusy, onAdd }: ExternalBookCardProps) {
  const { title, author, publishedDate, publisher, source, description } = book;
  const isDisabled = isAdded || isBusy;
  const published = [publishedDate, publisher && `· ${publisher}`].filter(Boolean).join(' ');
  return (
    <View style={styles.card}>
      {book.coverUrl ? (
        <CoverImage coverExternal={book.coverUrl} style={styles.cover} />
      ) : (
        <View style={[styles.cover, styles.noCover]}>
          <Icon name="book-open" size={24} color={Colors.textFaint} />
        </View>
      )}
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title || 'Titre inconnu'}
        </Text>
        {author ? (
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
        ) : null}
        {published ? <Text style={styles.detail}>{published}</Text> : null}
        {source ? <Text style={styles.detail}>{SOURCES.get(source) ?? source}</Text> : null}
        {description ? (
          <Text numberOfLines={3} style={styles.description}>
            {description}
          </Text>
        ) : null}
        <Pressable
          {...a11yBtn(
            isAdded
              ? 'Livre déjà dans votre wishlist'
              : title
                ? `Ajouter « ${title} » à ma wishlist`
                : 'Ajouter ce livre à ma wishlist',
            { disabled: isDisabled },
          )}
          disabled={isDisabled}
          hitSlop={minHitSlop}
          onPress={onAdd}
          style={({ pressed }) => [
            styles.button,
            pressed && styles.pressed,
            isDisabled && styles.disabled,
          ]}
        >
          <Icon
            name={isAdded ? 'check' : 'heart'}
            size={14}
            color={isAdded ? Colors.green : Colors.gold}
          />
          <Text style={[styles.buttonText, isAdded && { color: Colors.green }]}>
            {isAdded ? 'Dans votre wishlist' : 'Ajouter à ma wishlist'}
          </Text>
        </Pressable>
      </View>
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
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  cover: { width: 64, height: 96, borderRadius: Radius.sm },
  noCover: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.bgInput },
  texts: { flex: 1, gap: 3 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 14, lineHeight: 19 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12 },
  description: {
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 17,
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 44,
    marginTop: Spacing.xs,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  disabled: { opacity: 0.5 },
  buttonText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));

import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { ExternalBook } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { TitleAndAuthor } from '../../../components/book/TitleAndAuthor';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { a11yHdr, a11yLive } from '../../../platform/a11y';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { useAddToWishlist } from './useOutsideSearch';

interface Props {
  text: string;
  results: ExternalBook[];
  failure: string | null;
  retry: () => void;
  isSearching: boolean;
  hasSearched: boolean;
}

/** Books of the online libraries, for a search that finds nothing in the catalogue. */
export function OutsideResults({ text, results, isSearching, hasSearched, ...search }: Props) {
  const navigation = useNavigation();
  const { isAdding, isAdded, add } = useAddToWishlist(text);
  if (isSearching) {
    return (
      <View {...a11yLive()} style={layout.row}>
        <Spinner />
        <Text style={[texts.small, layout.shrink]}>Recherche dans les bibliothèques en ligne…</Text>
      </View>
    );
  }
  if (results.length > 0) {
    return (
      <View style={styles.results}>
        <Text {...a11yHdr(2)} style={texts.heading}>
          Trouvés en ligne ({results.length})
        </Text>
        <Text style={[texts.small, layout.shrink]}>
          Ces livres ne sont pas encore au catalogue. Ajoutez-les à votre wishlist pour qu&apos;ils
          soient proposés à l&apos;équipe.
        </Text>
        {results.map((book, place) => (
          <ExternalBookCard
            key={place}
            book={book}
            isAdded={isAdded(book)}
            isBusy={isAdding}
            onAdd={() => add(book)}
          />
        ))}
      </View>
    );
  }
  if (!hasSearched) return null;
  if (search.failure) return <LoadFailure record={search} />;
  return (
    <View style={styles.nothing}>
      <Text style={[texts.small, texts.centred]}>
        Aucun résultat trouvé non plus dans les bibliothèques en ligne.
      </Text>
      <Text style={[texts.small, texts.centred]}>
        Demandez conseil à la communauté dans les salons Corvane — un autre membre connaît peut-être
        ce livre.
      </Text>
      <Button
        size="card"
        look="tinted"
        icon="message-circle"
        label="Discuter dans les salons"
        accessibilityLabel="Discuter de ce livre dans les salons Corvane"
        onPress={() => navigation.navigate('Community')}
      />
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

function ExternalBookCard({ book, isAdded, isBusy, onAdd }: ExternalBookCardProps) {
  const { title, author, publishedDate, publisher, source, description } = book;
  const published = [publishedDate, publisher && `· ${publisher}`].filter(Boolean).join(' ');
  return (
    <View style={styles.card}>
      {book.coverUrl ? (
        <CoverImage cover={{ cover_external: book.coverUrl }} style={styles.cover} />
      ) : (
        <View style={[styles.cover, styles.noCover]}>
          <Icon name="book-open" size={24} color={Colors.textFaint} />
        </View>
      )}
      <View style={styles.texts}>
        <TitleAndAuthor title={title || 'Titre inconnu'} author={author} />
        {published ? <Text style={texts.fine}>{published}</Text> : null}
        {source ? <Text style={texts.fine}>{SOURCES.get(source) ?? source}</Text> : null}
        {description ? (
          <Text numberOfLines={3} style={[texts.fine, styles.description]}>
            {description}
          </Text>
        ) : null}
        <Button
          size="card"
          look={isAdded ? 'done' : 'tinted'}
          icon={isAdded ? 'check' : 'heart'}
          label={isAdded ? 'Dans votre wishlist' : 'Ajouter à ma wishlist'}
          accessibilityLabel={
            isAdded
              ? 'Livre déjà dans votre wishlist'
              : `Ajouter ${title ? `« ${title} »` : 'ce livre'} à ma wishlist`
          }
          disabled={isAdded || isBusy}
          onPress={onAdd}
          style={[styles.add, isAdded && styles.added]}
        />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  results: { alignSelf: 'stretch', gap: 12 },
  nothing: { alignItems: 'center', gap: 12 },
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
  description: { color: Colors.text },
  add: { alignSelf: 'flex-start', marginTop: Spacing.xs },
  added: { opacity: 0.5 },
}));

import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { ShortText } from '../../../components/texts/ShortText';
import { useNextStep } from '../../../hooks/useNextStep';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { catalogueFacts } from './BookHorizontalCard';

interface Props {
  book: Book | null;
  onClose: () => void;
  onOpenBook: (book: Book) => void;
}

export function BookSummarySheet({ book, onClose, onOpenBook }: Props) {
  const { leaveFor, start } = useNextStep(onClose);
  return (
    <BottomSheet
      visible={book !== null}
      title="Résumé"
      snapHeight="90%"
      onClose={onClose}
      onClosed={start}
      bodyStyle={styles.body}
      footer={
        <GoldButton
          icon="book"
          endIcon="arrow-right"
          label="Voir la fiche complète"
          accessibilityLabel={`Voir la fiche complète de ${book?.title}`}
          onPress={() => leaveFor(() => book && onOpenBook(book))}
        />
      }
    >
      {book && <Summary book={book} />}
    </BottomSheet>
  );
}

function Summary({ book }: { book: Book }) {
  const { description, tags } = book;
  return (
    <>
      <Identity book={book} />
      <Facts book={book} />
      <Text {...a11yHdr(2)} style={[texts.heading, styles.heading]}>
        Résumé
      </Text>
      <Text style={texts.body}>{description}</Text>
      {tags && tags.length > 0 && (
        <>
          <Text {...a11yHdr(2)} style={[texts.heading, styles.heading]}>
            Tags
          </Text>
          <View style={styles.badges}>
            {tags.map((tag) => (
              <Text key={tag} style={styles.badge}>
                {tag}
              </Text>
            ))}
          </View>
        </>
      )}
    </>
  );
}

function Identity({ book }: { book: Book }) {
  const { t } = useLanguage();
  const { withdrawal, status, isAvailable } = catalogueFacts(book, t);
  const isFree = isAvailable && !withdrawal;
  return (
    <View style={styles.identity}>
      <CoverImage
        cover={book}
        iconSize={28}
        accessibilityLabel={`Couverture du livre ${book.title}`}
        style={styles.cover}
      />
      <View style={styles.names}>
        <Text numberOfLines={3} style={texts.heading}>
          {book.title}
        </Text>
        {book.subtitle ? (
          <ShortText lines={2} style={texts.small}>
            {book.subtitle}
          </ShortText>
        ) : null}
        <ShortText lines={2} style={styles.author}>
          {book.author}
        </ShortText>
        <View style={styles.badges}>
          <Text style={[styles.badge, isFree ? styles.green : styles.gold]}>
            {withdrawal?.text ?? status}
          </Text>
          {book.genre ? <Text style={[styles.badge, styles.gold]}>{book.genre}</Text> : null}
          {book.published_year ? <Text style={styles.badge}>{book.published_year}</Text> : null}
        </View>
      </View>
    </View>
  );
}

function Facts({ book }: { book: Book }) {
  const facts = [
    ['Éditeur', book.publisher],
    ['Pages', book.pages],
    ['Langue', book.language],
    ['ISBN', book.isbn || book.isbn10],
  ].filter(([, value]) => value);
  if (facts.length === 0) return null;
  return (
    <View style={styles.facts}>
      {facts.map(([name, value]) => (
        <View key={name} style={styles.fact}>
          <Text style={[texts.small, styles.factName]}>{name}</Text>
          <Text style={[texts.medium, layout.fill]}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.sm, paddingTop: Spacing.md },
  identity: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 96, height: 144, borderRadius: Radius.sm },
  names: { flex: 1, gap: Spacing.xs },
  author: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 14 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: Spacing.xs },
  badge: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgCardDeep,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 12,
  },
  gold: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard, color: Colors.gold },
  green: {
    borderColor: Colors.successBorder,
    backgroundColor: Colors.successBg,
    color: Colors.success,
  },
  facts: { marginTop: Spacing.sm, borderTopWidth: 1, borderTopColor: Colors.borderFaint },
  fact: {
    flexDirection: 'row',
    gap: Spacing.md,
    paddingVertical: Spacing.sm,
    borderBottomWidth: 1,
    borderBottomColor: Colors.borderFaint,
  },
  factName: { minWidth: 72 },
  heading: { marginTop: Spacing.sm },
}));

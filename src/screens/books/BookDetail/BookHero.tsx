import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { isAvailable } from '../../../components/book/bookFacts';
import { CoverImage } from '../../../components/book/CoverImage';
import { Icon } from '../../../components/icons/Icon';
import { Badge } from '../../../components/notices/Badge';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yHdr, a11yImg, a11yText } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { withdrawalTexts } from './withdrawalTexts';

export function BookHero({ book, wishCount }: { book: Book; wishCount: number }) {
  return (
    <View style={styles.hero}>
      <View>
        <CoverImage
          cover={book}
          iconSize={40}
          accessibilityLabel={`Couverture de ${book.title}`}
          style={styles.cover}
        />
        <WishCount count={wishCount} />
      </View>
      <Text {...a11yHdr()} maxFontSizeMultiplier={1.4} style={[texts.pageTitle, styles.title]}>
        {book.title}
      </Text>
      {book.subtitle ? <Text style={[texts.muted, styles.aside]}>{book.subtitle}</Text> : null}
      {book.author ? (
        <Text maxFontSizeMultiplier={1.4} style={[texts.body, styles.author]}>
          {book.author}
        </Text>
      ) : null}
      <View style={styles.pills}>
        <StatePill book={book} />
        {book.genre ? (
          <View style={styles.genre}>
            <Text style={[texts.link, styles.pillText]}>{book.genre}</Text>
          </View>
        ) : null}
      </View>
      {book.withdrawal_reason ? (
        <Text style={[texts.small, styles.aside]}>{book.withdrawal_reason}</Text>
      ) : null}
    </View>
  );
}

function WishCount({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <View {...a11yImg(`${count} personne(s) ont ce livre en wishlist`)} style={styles.wishes}>
      <Icon name="heart" size={11} color={Colors.danger} fill={Colors.danger} />
      <Text style={styles.wishCount}>{count}</Text>
    </View>
  );
}

function StatePill({ book }: { book: Book }) {
  const { t } = useLanguage();
  if (book.withdrawal_status) {
    const { state } = withdrawalTexts(book.withdrawal_status);
    return (
      <View {...a11yText(state)} style={styles.withdrawn}>
        <Icon name="alert-triangle" size={13} color={Colors.danger} />
        <Text style={[texts.error, texts.bold]}>{state}</Text>
      </View>
    );
  }
  if (isAvailable(book)) return <Badge available label={t('catalogue.available')} />;
  const borrower = book.active_borrower_name;
  return <Badge label={borrower ? `Emprunté par ${borrower}` : t('catalogue.borrowed')} />;
}

const styles = themedStyles(() => ({
  hero: { alignItems: 'center', gap: Spacing.xs },
  cover: { width: 100, height: 136, borderRadius: 12 },
  wishes: {
    position: 'absolute',
    top: -8,
    right: -12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 7,
    paddingVertical: 3,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
  },
  wishCount: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 11 },
  title: { marginTop: Spacing.md, fontSize: 22, lineHeight: 29, textAlign: 'center' },
  author: { color: Colors.textMuted, fontFamily: Typography.sansMedium, textAlign: 'center' },
  aside: { ...texts.italic, textAlign: 'center' },
  pills: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: Spacing.sm,
    marginTop: Spacing.sm,
  },
  genre: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  pillText: { fontSize: 13, lineHeight: 18 },
  withdrawn: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    paddingVertical: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.redBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.redBg,
  },
}));

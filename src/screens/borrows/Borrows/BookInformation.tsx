import { Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book, WithdrawalStatus } from '../../../api/books';
import { Badge } from '../../../components/notices/Badge';
import { Card } from '../../../components/lists/Card';
import { CoverImage } from '../../../components/book/CoverImage';
import { Notice } from '../../../components/notices/Notice';
import type { TranslationKey } from '../../../i18n/fr';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { IconLine } from '../shared/IconLine';
import { SheetHeading } from './SheetHeading';

const WITHDRAWALS = new Map<WithdrawalStatus, TranslationKey>([
  ['lost', 'borrows.withdraw_lost'],
  ['damaged', 'borrows.withdraw_damaged'],
]);

function copiesText(count: number): string {
  const s = count > 1 ? 's' : '';
  return count > 0 ? `${count} exemplaire${s} actif${s}` : 'Aucun exemplaire actif';
}

/** What there is to know of the book itself. */
export function BookInformation({ book }: { book: Book }) {
  const { t } = useLanguage();
  const { title, author, withdrawal_status: withdrawal, isbn } = book;
  const loans = Number(book.active_borrows) || 0;
  const isFree = isSet(book.is_available);
  return (
    <>
      <View style={styles.book}>
        <CoverImage
          coverUrl={book.cover_url}
          coverExternal={book.cover_external}
          iconSize={32}
          accessibilityLabel={`Couverture de ${title}`}
          style={styles.cover}
        />
        <View style={styles.texts}>
          <Text numberOfLines={3} style={styles.title}>
            {title}
          </Text>
          {author ? (
            <Text numberOfLines={2} style={styles.author}>
              {author}
            </Text>
          ) : null}
          {withdrawal ? (
            <Badge label={t(WITHDRAWALS.get(withdrawal) ?? 'borrows.withdrawn')} />
          ) : (
            <Badge
              label={t(isFree ? 'catalogue.available' : 'catalogue.borrowed')}
              available={isFree}
            />
          )}
        </View>
      </View>
      {book.withdrawal_reason ? (
        <Notice tone="red" icon="alert-triangle" title={book.withdrawal_reason} />
      ) : null}
      <View style={styles.section}>
        <SheetHeading>Informations</SheetHeading>
        <Card style={styles.card}>
          <IconLine icon="tag" text={book.genre || 'Genre non renseigné'} />
          <IconLine icon="layers" text={copiesText(Number(book.copy_count) || 0)} />
          <IconLine
            icon="book-open"
            isGold={loans > 0}
            text={
              loans > 0 ? `${loans} emprunt${loans > 1 ? 's' : ''} en cours` : 'Aucun emprunt en cours'
            }
          />
          <IconLine icon="clipboard" text={isbn && `ISBN ${isbn}`} />
        </Card>
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  book: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 88, height: 126, borderRadius: Radius.sm },
  texts: { flex: 1, gap: 6 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  section: { gap: Spacing.sm },
  card: { gap: 6, marginBottom: 0 },
}));

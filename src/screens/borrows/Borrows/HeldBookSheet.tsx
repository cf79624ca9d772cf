import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Book, WithdrawalStatus } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import { CoverImage } from '../../../components/book/CoverImage';
import { Card } from '../../../components/lists/Card';
import { Badge } from '../../../components/notices/Badge';
import { Notice } from '../../../components/notices/Notice';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import type { TranslationKey } from '../../../i18n/fr';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { BorrowsSection } from './BorrowsSection';
import { HandoverRequests } from './HandoverRequests';
import { HeldBookQueue } from './HeldBookQueue';
import { ManageHeldBook } from './ManageHeldBook';

interface Props {
  book: Book | null;
  requests: Borrow[];
  onClose: () => void;
}

export function HeldBookSheet({ book, requests, onClose }: Props) {
  const { top } = useSafeAreaInsets();
  return (
    <BottomSheet
      visible={!!book}
      title="Détails du livre"
      closeLabel="Fermer"
      snapHeight="100%"
      topInset={top}
      closesWithPage
      onClose={onClose}
      spaceBelow={24}
      bodyStyle={styles.body}
    >
      {book && (
        <>
          <BookInformation book={book} />
          <HeldBookQueue book={book} />
          {requests.length > 0 && <HandoverRequests book={book} requests={requests} />}
          <ManageHeldBook book={book} onClose={onClose} />
          <Text style={[texts.fine, styles.version]}>Interface v2.4.27</Text>
        </>
      )}
    </BottomSheet>
  );
}

const WITHDRAWALS = new Map<WithdrawalStatus, TranslationKey>([
  ['lost', 'borrows.withdraw_lost'],
  ['damaged', 'borrows.withdraw_damaged'],
]);

function BookInformation({ book }: { book: Book }) {
  const { t } = useLanguage();
  const { title, author, withdrawal_status: withdrawal, isbn } = book;
  const copies = Number(book.copy_count) || 0;
  const loans = Number(book.active_borrows) || 0;
  const isFree = !!book.is_available;
  return (
    <>
      <View style={styles.book}>
        <CoverImage
          cover={book}
          iconSize={32}
          accessibilityLabel={`Couverture de ${title}`}
          style={styles.cover}
        />
        <View style={styles.texts}>
          <Text numberOfLines={3} style={texts.title}>
            {title}
          </Text>
          {author ? (
            <ShortText lines={2} style={texts.muted}>
              {author}
            </ShortText>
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
      <BorrowsSection title="Informations">
        <Card style={styles.card}>
          <IconLine icon="tag" text={book.genre || 'Genre non renseigné'} />
          <IconLine
            icon="layers"
            text={copies > 0 ? counted(copies, 'exemplaire actif') : 'Aucun exemplaire actif'}
          />
          <IconLine
            icon="book-open"
            color={loans > 0 ? Colors.gold : undefined}
            text={loans > 0 ? `${counted(loans, 'emprunt')} en cours` : 'Aucun emprunt en cours'}
          />
          <IconLine icon="clipboard" text={isbn && `ISBN ${isbn}`} />
        </Card>
      </BorrowsSection>
    </>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.lg, paddingTop: Spacing.sm },
  version: { color: Colors.textFaint, textAlign: 'center' },
  book: { flexDirection: 'row', gap: Spacing.md },
  cover: { width: 88, height: 126, borderRadius: Radius.sm },
  texts: { flex: 1, gap: 6 },
  card: { gap: 6 },
}));

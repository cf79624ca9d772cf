import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isAdmin } from '../../../api/auth';
import type { Book } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { isAvailable } from '../../../components/book/bookFacts';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Notice } from '../../../components/notices/Notice';
import { BackButton } from '../../../components/pages/BackButton';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useAuth } from '../../../session/AuthProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { isFree } from '../shared/copyPlace';
import { QueueList } from '../shared/QueueList';
import { AdministrationPanel } from './AdministrationPanel';
import { ClaimButton, HolderControls, JourneyButton, ReviewControl } from './BookActions';
import { BookHero } from './BookHero';
import { BookInformation } from './BookInformation';
import { BorrowControls } from './BorrowControls';
import { contactableHolders } from './contactableHolders';
import { ContactHolder } from './ContactHolder';
import { CopiesSection } from './CopiesSection';
import { QueueBanner } from './QueueBanner';
import { queueDisplay } from './queueDisplay';
import { ReviewsSection } from './ReviewsSection';
import { SimilarBooksSection } from './SimilarBooksSection';
import type { useBookDetail } from './useBookDetail';
import { useWish, WishHeart } from './WishHeart';
import { withdrawalTexts } from './withdrawalTexts';

type Detail = ReturnType<typeof useBookDetail>;
interface Props extends Omit<Detail, 'book' | 'isLoading' | 'failure' | 'retry'> {
  book: Book;
  params: Partial<MainStackParams['BookDetail']>;
}

export function BookPage({ book: record, params, queue, offline, ...detail }: Props) {
  // The catalogue's row, shown until the title's own record has come, may lack the flag.
  const book = { ...record, is_available: record.is_available ?? isAvailable(record) };
  const { bottom } = useSafeAreaInsets();
  const leave = useLeavePage();
  const { user } = useAuth();
  const wish = useWish(book, detail.bookAnswer);
  const isAdminView = isAdmin(user) && !!params.adminMode;
  const status = book.withdrawal_status;

  const { data: copies = [], summary } = detail.copies ?? {};
  const holders = contactableHolders(book, copies, user?.uuid);
  // A free copy may be kept for members who wait, so nothing is said while the queue loads.
  const outlook = detail.isQueueLoading
    ? null
    : queueDisplay(book, copies.filter(isFree).length, queue);
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: 40 + bottom }]}>
      {offline && <OfflineNotice {...offline} />}
      <View style={styles.bar}>
        <BackButton onPress={leave} />
        <WishHeart
          title={book.title}
          isWished={wish.isWished}
          isSending={wish.isSending}
          onToggle={wish.toggle}
        />
      </View>
      <BookHero book={book} wishCount={wish.count} />
      <BookInformation
        book={book}
        copyCount={summary?.total ?? copies.length}
        holderCount={holders.length}
      />
      <QueueBanner queueDisplay={outlook} book={book} />
      <QueueList members={queue?.queueMembers} />
      <CopiesSection
        bookUuid={book.uuid}
        copies={copies}
        summary={summary}
        targetCopyUuid={params.copyUuid}
        mayManage={isAdmin(user) || !!user?.is_relay_member}
      />
      {!book.is_available && <ClaimButton book={book} />}
      <ReviewsSection bookUuid={book.uuid} />
      <SimilarBooksSection book={book} />
      <View style={layout.stack}>
        {isAdminView ? (
          <AdministrationPanel
            book={book}
            copies={detail.copies && copies}
            summary={summary}
            onChange={detail.changeBook}
          />
        ) : status ? (
          <Notice
            tone="red"
            icon="alert-triangle"
            title={withdrawalTexts(status).notice}
            text={book.withdrawal_reason}
          />
        ) : (
          <BorrowControls
            book={book}
            copies={detail.copies && copies}
            targetCopyUuid={params.copyUuid}
            queue={queue}
            queueDisplay={outlook}
          />
        )}
        {!status && <ContactHolder book={book} holders={holders} />}
        <HolderControls book={book} copies={copies} />
        {!status && !isAdminView && <ReviewControl book={book} isWhole={detail.isWhole} />}
        <JourneyButton book={book} />
      </View>
    </ScrollView>
  );
}

const OfflineNotice = ({ isStale }: NonNullable<Props['offline']>) =>
  isStale ? (
    <InfoBanner
      variant="danger"
      icon="alert-triangle"
      message="Fiche en cache périmé — données potentiellement obsolètes."
    />
  ) : (
    <InfoBanner variant="warning" message="Mode hors-connexion — fiche en cache (lecture seule)." />
  );

const styles = themedStyles(() => ({
  page: { gap: Spacing.lg, padding: Spacing.lg },
  // The icons line up with the page's margins; the areas that take taps reach beyond.
  bar: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: -10 },
}));

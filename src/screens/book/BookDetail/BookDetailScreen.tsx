import { useRoute } from '@react-navigation/native';
import { ScrollView, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { BookCopyManager } from '../BookCopyManager';
import { ActionArea } from './ActionArea';
import { EditSheet } from './administration/EditSheet';
import { WithdrawSheet } from './administration/WithdrawSheet';
import type { ShownDetail } from './BookDetail';
import { BookDetailSkeleton } from './BookDetailSkeleton';
import { BorrowSheet } from './borrowing/BorrowSheet';
import { ClaimButton } from './borrowing/ClaimButton';
import { QueueBanner } from './borrowing/QueueBanner';
import { QueueList } from './borrowing/QueueList';
import { ReviewsSection } from './community/ReviewsSection';
import { SimilarBooksSection } from './community/SimilarBooksSection';
import { CopiesSection } from './holders/CopiesSection';
import { HolderChoiceSheet } from './holders/HolderChoiceSheet';
import { HolderDetailsSheet } from './holders/HolderDetailsSheet';
import { Hero } from './top/Hero';
import { Information } from './top/Information';
import { InfoStrip } from './top/InfoStrip';
import { Summary } from './top/Summary';
import { TopBar } from './top/TopBar';
import { useBookDetail, type BookDetailRoute } from './useBookDetail';

const MISSING = 'Livre introuvable';
/** The service often says no more than the page's own title does. */
const reasonIn = (error: string | null) =>
  !error || error.startsWith(MISSING) ? undefined : error;

/** One title of the catalogue: every loan and every place in a queue starts here. */
export function BookDetailScreen() {
  const detail = useBookDetail(useRoute<BookDetailRoute>(), useAppNavigation());
  const { book, loadingDetail, loadError, reloadBook } = detail;
  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      {book?.title ? (
        <BookPage detail={{ ...detail, book }} />
      ) : loadingDetail ? (
        <BookDetailSkeleton />
      ) : (
        <View style={styles.missing}>
          <EmptyState
            icon="alert-circle"
            title={MISSING}
            subtitle={reasonIn(loadError)}
            action={reloadBook}
            actionLabel="Réessayer"
          />
        </View>
      )}
    </SafeAreaView>
  );
}

function BookPage({ detail }: { detail: ShownDetail }) {
  const { bottom } = useSafeAreaInsets();
  const { book } = detail;
  const closeManager = () => detail.setCopyModal(false);
  return (
    <>
      <ScrollView contentContainerStyle={[styles.page, { paddingBottom: 40 + bottom }]}>
        {detail.offlineMode && <OfflineNotice isStale={detail.cacheStale} />}
        <TopBar {...detail} />
        <Hero book={book} />
        <InfoStrip {...detail} />
        <Summary description={book.description} />
        <Information book={book} />
        <QueueBanner queueDisplay={detail.queueDisplay} book={book} />
        <QueueList members={detail.queueInfo?.queueMembers} />
        <CopiesSection {...detail} />
        <ClaimButton {...detail} />
        <ReviewsSection bookUuid={book.uuid} refreshNonce={detail.focusNonce} />
        <SimilarBooksSection book={book} />
        <ActionArea detail={detail} />
      </ScrollView>
      <BorrowSheet detail={detail} />
      <HolderChoiceSheet detail={detail} />
      <HolderDetailsSheet {...detail} />
      <EditSheet detail={detail} />
      <WithdrawSheet detail={detail} />
      <BookCopyManager
        visible={detail.copyModal}
        bookUuid={detail.bookUuid}
        copy={detail.selectedCopy}
        isAdmin={detail.isAdminRole}
        onClose={closeManager}
        onUpdated={() => {
          closeManager();
          detail.reloadBook();
        }}
      />
    </>
  );
}

const OfflineNotice = ({ isStale }: { isStale: boolean }) =>
  isStale ? (
    <InfoBanner
      variant="danger"
      icon="alert-triangle"
      message="Fiche en cache périmé — données potentiellement obsolètes."
    />
  ) : (
    <InfoBanner
      variant="warning"
      message="Mode hors-connexion — fiche en cache (lecture seule)."
    />
  );

const styles = themedStyles(() => ({
  screen: { flex: 1, backgroundColor: Colors.bg },
  missing: { flex: 1, justifyContent: 'center' },
  page: { gap: Spacing.lg, padding: Spacing.lg },
}));

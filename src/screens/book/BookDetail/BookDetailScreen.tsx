import { useRoute, type RouteProp } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isSet } from '../../../api/auth';
import type { Book } from '../../../api/books';
import { useAuth } from '../../../app/AuthProvider';
import type { MainStackParams } from '../../../app/navigation/params';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Notice } from '../../../components/notices/Notice';
import { BackButton } from '../../../components/pages/BackButton';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { isFree } from '../shared/copyPlace';
import { QueueList } from '../shared/QueueList';
import { AdministrationPanel } from './AdministrationPanel';
import { HolderControls, JourneyButton, ReviewControl } from './BookActions';
import { BookDetailSkeleton } from './BookDetailSkeleton';
import { BookHero } from './BookHero';
import { BookInformation } from './BookInformation';
import { BorrowControls } from './BorrowControls';
import { ClaimButton } from './ClaimButton';
import { contactableHolders } from './contactableHolders';
import { ContactHolder } from './ContactHolder';
import { CopiesSection } from './CopiesSection';
import { QueueBanner } from './QueueBanner';
import { queueDisplay } from './queueDisplay';
import { ReviewsSection } from './ReviewsSection';
import { SimilarBooksSection } from './SimilarBooksSection';
import { useBookDetail } from './useBookDetail';
import { borrowRules } from './useBorrowRequest';
import { useWish, WishHeart } from './WishHeart';
import { withdrawalTexts } from './withdrawalTexts';

type Params = Partial<MainStackParams['BookDetail']>;

const MISSING = 'Livre introuvable';
/** The service often says no more than the page's own title does. */
const reasonIn = (error: string | null) =>
  !error || error.startsWith(MISSING) ? undefined : error;

/** One title of the catalogue: every loan and every place in a queue starts here. */
export function BookDetailScreen() {
  const { params = {} } = useRoute<RouteProp<{ BookDetail: Params | undefined }, 'BookDetail'>>();
  const { book, isLoading, failure, retry, ...detail } = useBookDetail(
    params.book?.uuid ?? params.bookUuid ?? '',
    params.book,
  );
  return (
    <Page>
      {book?.title ? (
        <BookPage {...detail} book={book} params={params} />
      ) : (
        <>
          <TopBar style={styles.aloneBar}>
            {isLoading && <SkeletonBlock width={28} height={28} borderRadius={14} />}
          </TopBar>
          {isLoading ? (
            <BookDetailSkeleton />
          ) : (
            <View style={styles.missing}>
              <EmptyState
                icon="alert-circle"
                title={MISSING}
                subtitle={reasonIn(failure)}
                action={retry}
                actionLabel="Réessayer"
              />
            </View>
          )}
        </>
      )}
    </Page>
  );
}

interface BarProps {
  style?: ViewStyle;
  children: ReactNode;
}

/** The way back, and what stands opposite. */
const TopBar = ({ style, children }: BarProps) => (
  <View style={[styles.bar, style]}>
    <BackButton onPress={useLeavePage()} />
    {children}
  </View>
);

type Detail = ReturnType<typeof useBookDetail>;
interface PageProps
  extends Pick<Detail, 'bookAnswer' | 'changeBook' | 'copies' | 'queue' | 'member' | 'keptCopy'> {
  book: Book;
  params: Params;
}

function BookPage({ book, params, queue, member, keptCopy, ...detail }: PageProps) {
  const { bottom } = useSafeAreaInsets();
  const { user } = useAuth();
  const wish = useWish(book, detail.bookAnswer);
  const isAdmin = user?.role === 'admin' || user?.role === 'super_admin';
  const isAdminView = isAdmin && !!params.adminMode;
  const status = book.withdrawal_status;

  const { data: copies = [], summary } = detail.copies ?? {};
  const holders = contactableHolders(book, copies, user?.uuid);
  const outlook = queueDisplay(book, copies.filter(isFree).length, queue);
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: 40 + bottom }]}>
      {keptCopy && <KeptCopyNotice isStale={keptCopy === 'stale'} />}
      <TopBar>
        <WishHeart title={book.title} wish={wish} />
      </TopBar>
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
        mayManage={isAdmin || isSet(user?.is_relay_member)}
      />
      {!isSet(book.is_available) && <ClaimButton book={book} />}
      <ReviewsSection bookUuid={book.uuid} />
      <SimilarBooksSection book={book} />
      <View style={styles.actions}>
        {isAdminView ? (
          <AdministrationPanel
            book={book}
            copies={copies}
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
            rules={borrowRules(member)}
          />
        )}
        {!status && <ContactHolder book={book} holders={holders} />}
        <HolderControls book={book} copies={copies} />
        {!status && !isAdminView && <ReviewControl book={book} />}
        <JourneyButton book={book} />
      </View>
    </ScrollView>
  );
}

const KeptCopyNotice = ({ isStale }: { isStale: boolean }) =>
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
  missing: { flex: 1, justifyContent: 'center' },
  page: { gap: Spacing.lg, padding: Spacing.lg },
  // The icons, not the fingers' room around them, stand on the page's margins.
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: -10,
  },
  aloneBar: { padding: Spacing.lg, marginHorizontal: 0, paddingLeft: Spacing.lg - 10 },
  actions: { gap: Spacing.sm },
}));

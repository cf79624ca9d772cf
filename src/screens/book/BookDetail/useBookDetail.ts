import type { NavigationProp, RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { isSet } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';
import { useAuth } from '../../../app/AuthProvider';
import type { MainStackParams, RootParams } from '../../../app/navigation/params';
import { useBusy } from '../../../hooks/useBusy';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { useBorrowing } from './actions/useBorrowing';
import { useClaim } from './actions/useClaim';
import { useContact } from './actions/useContact';
import { useEditing } from './actions/useEditing';
import { useRestoring } from './actions/useRestoring';
import { useWish } from './actions/useWish';
import { useWithdrawing } from './actions/useWithdrawing';
import type { BookDetail } from './BookDetail';
import { borrowRules } from './data/borrowRules';
import { queueDisplay } from './data/queueDisplay';
import { useQueue } from './data/useQueue';
import { useTitle } from './data/useTitle';

export type BookDetailRoute = RouteProp<Partial<MainStackParams>, 'BookDetail'>;

/** The data and actions of a title's page: it alone asks the service, the page's parts only draw. */
export function useBookDetail(
  { params }: BookDetailRoute,
  navigation: NavigationProp<RootParams>,
): BookDetail {
  const { user } = useAuth();
  const bookUuid = params?.book?.uuid ?? params?.bookUuid ?? '';
  const targetCopyUuid = params?.copyUuid ?? null;
  const isAdmin = user?.role === 'admin' || user?.role === 'super_admin';

  const title = useTitle(bookUuid, params?.book ?? null);
  const { book, copies, changeBook, refreshBook, refreshCopies } = title;
  const { queueInfo, fetchQueueInfo } = useQueue(bookUuid, title.retryNonce);

  const [focusNonce, setFocusNonce] = useState(0);
  const wasSeen = useRef(false);
  useOnFocus(() => {
    if (wasSeen.current) {
      void refreshBook();
      // A copy may have been withdrawn meanwhile.
      void refreshCopies();
      void fetchQueueInfo();
      setFocusNonce((count) => count + 1);
    }
    wasSeen.current = true;
  });

  const [submitting, submit] = useBusy();
  // By then the member may be on another page, which stays.
  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  const borrowing = useBorrowing({
    bookUuid,
    targetCopyUuid,
    copies,
    rules: borrowRules(title.member),
    submit,
    onRequested: fetchQueueInfo,
  });
  const wish = useWish({
    bookUuid,
    book,
    changeBook,
    // The change has overtaken a loading that was under way.
    onSent: () => void (title.loadingDetail && refreshBook()),
    submit,
  });
  const claim = useClaim(bookUuid, title.claimable, leave);
  const contact = useContact({ book, copies, ownUuid: user?.uuid, navigation });
  const editing = useEditing({ bookUuid, book, changeBook, refreshBook });
  const withdrawing = useWithdrawing(bookUuid, copies, title.reloadBook);
  const restoring = useRestoring({ bookUuid, changeBook, refreshCopies, submit, leave });
  const [copyModal, setCopyModal] = useState(false);
  const [selectedCopy, setSelectedCopy] = useState<BookCopy | null>(null);

  return {
    bookUuid,
    targetCopyUuid,
    isAdminView: !!params?.adminMode && isAdmin,
    isAdminRole: isAdmin || isSet(user?.is_relay_member),
    user,
    book,
    copies,
    loadingDetail: title.loadingDetail,
    loadError: title.loadError,
    offlineMode: title.offlineMode,
    cacheStale: title.cacheStale,
    reloadBook: title.reloadBook,
    focusNonce,
    submitting,
    queueInfo,
    queueDisplay: queueDisplay(book, borrowing.availableCopiesForBorrow.length, queueInfo),
    ...borrowing,
    ...wish,
    ...claim,
    ...contact,
    ...editing,
    ...withdrawing,
    ...restoring,
    copyModal,
    setCopyModal,
    selectedCopy,
    setSelectedCopy,
  };
}

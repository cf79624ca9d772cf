import { useState } from 'react';

import { isSet } from '../../../api/auth';
import type { Book } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { haptic } from '../../../utils/haptic';
import { useCodes } from './useCodes';
import { useExtension } from './useExtension';
import { useHeldCopies } from './useHeldCopies';
import { useOwnPlaces } from './useOwnPlaces';
import { useQrScreen } from '../shared/useQrScreen';
import { useReturning } from './useReturning';
import { greeting, loanAuthor, loanTitle, rowTitle } from '../shared/bookNames';
import { shownLists } from './shownLists';
import { useFocusLoads } from './useFocusLoads';
import { useLists } from './useLists';
import { useContact } from '../shared/useWriteAboutBook';
import { useOverlay } from './useOverlay';
import { useSearch } from './useSearch';

/** What the tab shows and does. */
export function useBorrowsTab() {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const search = useSearch();
  const lists = useLists(search.searchActive);
  const overlay = useOverlay();
  const openQr = useQrScreen();
  const contact = useContact(overlay);
  const codes = useCodes({ ...lists, ...overlay });
  const extension = useExtension();
  const returning = useReturning({ user, ...lists, ...overlay });
  const places = useOwnPlaces(lists);
  const heldCopies = useHeldCopies({ user, ...lists, ...overlay });
  const forgetLoad = useFocusLoads(lists.loadAll, overlay.hasOverlay);
  const [refreshing, setRefreshing] = useState(false);

  const { leaveOverlay, openOverlay } = overlay;
  const open = (next: Parameters<typeof openOverlay>[0]) => {
    void haptic('light');
    openOverlay(next);
  };
  const isRelayMember = isSet(user?.is_relay_member);
  const isAdmin = user?.role === 'admin' || user?.role === 'super_admin';
  const isContributor = isSet(user?.is_contributor) || user?.role === 'contributor';

  return {
    ...lists,
    ...shownLists(lists, search.searchText),
    ...search,
    toggleSearch: () => {
      if (!search.searchOpen) lists.showFirstHeldBooks();
      search.toggleSearch();
    },
    ...overlay,
    ...codes,
    ...extension,
    ...returning,
    ...places,
    ...heldCopies,
    contact,
    user,
    isRelayMember,
    canManage: isAdmin || isRelayMember,
    mayAlwaysReview: user?.role === 'super_admin' || isContributor,

    refreshing,
    onRefresh: async () => {
      setRefreshing(true);
      forgetLoad();
      await lists.loadAll();
      setRefreshing(false);
    },
    openActions: (loan: Borrow) => open({ actionBorrow: loan }),
    openReturn: (loan: Borrow) => open({ returnSheetBorrow: loan }),
    openUnavailable: (request: Borrow) => open({ unavailableRequest: request }),
    openBookDetail: (book: Book) => open({ detailBook: book }),
    showMoreHeldBooks: () => {
      void haptic('light');
      lists.showMoreHeldBooks();
    },
    scanHandover: (request: Borrow) => {
      void haptic('light');
      openQr({
        mode: 'auto-scan',
        instruction: 'Scannez le QR de remise du detenteur.',
        bookTitle: rowTitle(request),
      });
    },

    /** From the sheet of a loan. */
    passOn: (loan: Borrow) => leaveOverlay(() => codes.transferToNext(loan)),
    openReturnFlow: (loan: Borrow) =>
      leaveOverlay(() => {
        void haptic('medium');
        openOverlay({ returnSheetBorrow: loan });
      }),
    /** For a relay point that the member found open. */
    openReturnModal: (loan: Borrow, { id, name }: { id: number; name: string }) =>
      leaveOverlay(() => {
        void haptic('medium');
        openOverlay({ returnModalBorrow: loan, returnPreset: { type: 'depot', id, name } });
      }),
    extend: (loan: Borrow) => leaveOverlay(() => extension.handleRequestExtension(loan)),
    contactLender: (loan: Borrow) =>
      contact({
        userUuid: loan.owner_uuid ?? '',
        name: loan.owner_name ?? '',
        bookUuid: loan.book_uuid || loan.uuid,
        message: greeting(loan.owner_name ?? '', loanTitle(loan), loanAuthor(loan)),
      }),
    review: ({ uuid, title, author, cover_url, cover_external, has_borrowed_returned }: Book) => {
      void haptic('light');
      overlay.closeOverlay();
      navigation.navigate('BookReview', {
        book: {
          uuid,
          title,
          author,
          cover_url,
          cover_external,
          has_borrowed_returned: isSet(has_borrowed_returned),
        },
      });
    },
  };
}

export type BorrowsTab = ReturnType<typeof useBorrowsTab>;

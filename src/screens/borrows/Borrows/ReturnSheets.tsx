import type { Borrow } from '../../../api/borrows';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { RelayAvailabilitySheet } from '../shared/RelayAvailabilitySheet';
import { ReturnModal } from '../shared/ReturnModal';
import { ReturnSheet, type Receiver } from '../shared/ReturnSheet';
import { selfKeepInfo } from './selfKeepInfo';
import { loanTitle } from '../shared/bookNames';
import type { BorrowsTab } from './useBorrowsTab';

/** The ways of giving a book back. */
export function ReturnSheets({ tab }: { tab: BorrowsTab }) {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const { returnSheetBorrow, availabilityBorrow, returnModalBorrow, user, isRelayMember } = tab;

  const about = (loan?: Borrow) => ({
    visible: !!loan,
    bookTitle: loan && loanTitle(loan),
    onClose: tab.closeOverlay,
  });
  const choices = (loan?: Borrow) => ({
    isRelayMember,
    canSelfReturn: isRelayMember && !!user?.relay_depot_id,
    selfKeep: selfKeepInfo(loan, user),
    submitting: tab.returnSubmitting,
    onGenerateQR: ({ type, id }: Receiver) => loan && tab.generateReturnQR(loan, type, id),
    onSelfReturn: () => loan && tab.doSelfReturnFlow(loan),
    onSelfKeep: () => loan && tab.doSelfKeepFlow(loan),
  });
  return (
    <>
      <ReturnSheet
        {...about(returnSheetBorrow)}
        {...choices(returnSheetBorrow)}
        borrowStatus={returnSheetBorrow?.status}
        relayDeadline={returnSheetBorrow?.relay_deadline}
        bookUuid={returnSheetBorrow?.book_uuid || returnSheetBorrow?.book?.uuid}
        navigation={navigation}
        showToast={showToast}
      />
      {/* The older way, in two steps. No button leads to it: it opens on `availabilityBorrow`. */}
      <RelayAvailabilitySheet
        {...about(availabilityBorrow)}
        onClosed={tab.onOverlayClosed}
        onPick={(relay) =>
          availabilityBorrow &&
          relay.kind === 'depot' &&
          tab.openReturnModal(availabilityBorrow, relay)
        }
      />
      <ReturnModal
        {...about(returnModalBorrow)}
        {...choices(returnModalBorrow)}
        preset={tab.returnPreset}
      />
    </>
  );
}

import { UnavailableSheet } from '../shared/UnavailableSheet';
import { requestFacts } from '../shared/requestFacts';
import { HeldBookSheet } from './HeldBookSheet';
import { LoanActionSheet } from './LoanActionSheet';
import { ReturnSheets } from './ReturnSheets';
import type { BorrowsTab } from './useBorrowsTab';

/** What opens over the page. */
export function TabSheets({ tab }: { tab: BorrowsTab }) {
  const { actionBorrow, detailBook, unavailableRequest, closeOverlay } = tab;
  return (
    <>
      <LoanActionSheet
        loan={actionBorrow}
        codeUuid={tab.codeUuid}
        extendingUuid={tab.extendingUuid}
        onPassOn={tab.passOn}
        onReturn={tab.openReturnFlow}
        onShowCode={tab.showReturnQR}
        onContact={tab.contactLender}
        onExtend={tab.extend}
        onClose={closeOverlay}
        onClosed={tab.onOverlayClosed}
      />
      <HeldBookSheet
        book={detailBook}
        requests={(detailBook && tab.incomingByBook.get(detailBook.uuid)) ?? []}
        codeUuid={tab.codeUuid}
        canManage={tab.canManage}
        mayAlwaysReview={tab.mayAlwaysReview}
        declaringUuid={tab.declaringUuid}
        reintegratingUuid={tab.reintegratingUuid}
        onHandOver={tab.generateHandoverQR}
        onContact={tab.contact}
        onSkipped={() => void tab.loadAll()}
        onDeclare={tab.handleDeclareUnavailable}
        onReintegrate={tab.handleReintegrate}
        onReview={tab.review}
        onClose={closeOverlay}
      />
      <ReturnSheets tab={tab} />
      <UnavailableSheet
        visible={!!unavailableRequest}
        borrowUuid={unavailableRequest?.uuid}
        borrowerName={unavailableRequest && requestFacts(unavailableRequest).name}
        onSuccess={() => void tab.loadAll()}
        onClose={closeOverlay}
      />
    </>
  );
}

import { useState } from 'react';

import type { Borrow } from '../../../api/borrows';
import type { Receiver } from '../returning/useReturning';
import { RelayAvailabilitySheet } from './RelayAvailabilitySheet';
import { ReturnModal } from './ReturnModal';

interface Props {
  loan: Borrow | null;
  onClose: () => void;
  onReturned: (uuid: string) => void;
}

/** The older way to return a book: a sheet to find a relay that will be open, then one to return it there. */
export function ReturnInTwoSteps({ loan, onClose, onReturned }: Props) {
  const [picked, setPicked] = useState<{ loan: Borrow; receiver: Receiver } | null>(null);
  const [isAvailabilityGone, setAvailabilityGone] = useState(false);
  return (
    <>
      <RelayAvailabilitySheet
        loan={loan}
        onClose={onClose}
        onClosed={() => setAvailabilityGone(true)}
        onPick={(relay) => {
          if (!loan || relay.kind !== 'depot') return;
          setPicked({ loan, receiver: { type: 'depot', id: relay.id, name: relay.name } });
          setAvailabilityGone(false);
          onClose();
        }}
      />
      <ReturnModal
        loan={(isAvailabilityGone && picked?.loan) || null}
        preset={picked?.receiver}
        onClose={() => setPicked(null)}
        onReturned={onReturned}
      />
    </>
  );
}

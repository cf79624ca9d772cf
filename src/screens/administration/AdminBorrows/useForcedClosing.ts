import { useState } from 'react';

import { adminBorrows, type AdminBorrowRow, type Destination } from '../../../api/adminBorrows';
import { useNextStep } from '../../../hooks/useNextStep';
import { failureText } from '../../../hooks/useSend';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillHere, useStillOpen } from '../../../hooks/useStillHere';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { alert } from '../../../platform/device/alert';
import { useDecision } from './useDecision';
import { type Destinations, useDestinations } from './useDestinations';

export interface ClosingEntries {
  /** An empty object returns the copy to its former holder. */
  chosen?: Destination;
  note: string;
}

const noEntries = (): ClosingEntries => ({ note: '' });

/** Ends the loan whose sheet is open. `leaveFor` closes that sheet, then takes the next step. */
export function useForcedClosing(
  loan: AdminBorrowRow | null,
  leaveFor: (step: () => void) => void,
) {
  const { t } = useLanguage();
  const { decide, busyKey } = useDecision();
  const { load, isLoading } = useDestinations();
  const [destinations, setDestinations] = useState<Destinations | null>(null);
  // Kept here, since `ForceCloseSheet` unmounts with the loan's sheet while another page is in front.
  const [entries, enter, offered] = useSheetForm(destinations, noEntries);
  const isStillHere = useStillHere(loan?.borrow_uuid ?? null);
  const isStillOpen = useStillOpen(loan?.borrow_uuid ?? null);
  const chooser = useNextStep(() => setDestinations(null));

  const close = async (destination: Destination, note?: string) => {
    if (!loan) return;
    const answer = await decide(
      loan.borrow_uuid,
      () => adminBorrows.forceClose(loan, destination, note),
      (error) => failureText(error, () => t('admin.common.networkError')),
    );
    if (!answer) return;
    const tell = () => alert('Succès', answer.message || 'Emprunt clôturé.');
    if (!isStillOpen()) return tell();
    if (destinations && isStillHere()) return chooser.leaveFor(() => leaveFor(tell));
    // Behind another page, `ForceCloseSheet` is unmounted already and would not report that it has closed.
    setDestinations(null);
    leaveFor(tell);
  };

  const begin = () => {
    // The button stays enabled while the destinations load: on a slow network a second press starts again.
    void load().then((found) => {
      if (!found || !isStillHere()) return;
      if (found.depots.length > 0 || found.members.length > 0) {
        setDestinations(found);
      } else if (!found.isWhole) {
        // The list that could not be loaded may hold destinations: do not close the loan without them.
        alert(t('admin.common.error'), 'Impossible de charger les destinations.');
      } else {
        alert(
          'Aucune destination',
          'Aucun Point Relais ni membre relais actif trouvé. Le livre sera rendu au détenteur actuel.',
        );
        void close({});
      }
    });
  };

  const isClosing = busyKey !== null;
  const label = isClosing ? 'Clôture en cours…' : isLoading ? 'Chargement…' : 'Forcer la fermeture';
  return {
    begin,
    isClosing,
    label,
    sheet: {
      isOpen: !!destinations,
      offered,
      entries,
      onEnter: enter,
      isClosing,
      onConfirm: () => entries.chosen && close(entries.chosen, entries.note),
      onClose: () => setDestinations(null),
      onClosed: chooser.start,
    },
  };
}

import type { User } from '../../../api/auth';
import type { Book, BookCopy } from '../../../api/books';
import { copies } from '../../../api/copies';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { useSend } from '../../../hooks/useSend';
import { loansMayChange } from '../../../utils/loansMayChange';
import type { Lists } from './useLists';
import type { OverlayState } from './useOverlay';

interface Options
  extends Pick<Lists, 'loadAll'>, Pick<OverlayState, 'closeOverlay'> {
  user: User | null;
}

/** Taking a copy of a held title out of circulation, and bringing one back. */
export function useHeldCopies({ user, loadAll, closeOverlay }: Options) {
  const navigation = useAppNavigation();
  const { showToast } = useToast();
  const { send } = useSend(loadAll);
  const [declaringUuid, declare] = useBusyKey();
  const [reintegratingUuid, reintegrate] = useBusyKey();

  const isOwn = ({ holder_uuid, current_depot_id }: BookCopy) =>
    holder_uuid === user?.uuid || (!!current_depot_id && current_depot_id === user?.relay_depot_id);

  const chooseCopy = async (book: Book) => {
    const answer = await copies.list(book.uuid).catch(() => null);
    if (!answer?.success || !answer.data) {
      showToast(answer ? 'Impossible de charger les exemplaires' : 'Erreur réseau', 'error');
      return;
    }
    const active = answer.data.filter((copy) => copy.uuid && !copy.withdrawal_status);
    if (active.length === 0) {
      showToast('Aucun exemplaire actif trouvé pour ce livre.', 'error');
      return;
    }
    const only = active.length === 1 ? { copyUuid: active[0]?.uuid } : {};
    closeOverlay();
    loansMayChange();
    navigation.navigate('BookWithdraw', { book, copies: active, ...only });
  };

  const bringBack = async (book: Book) => {
    const answer = await copies.list(book.uuid).catch(() => null);
    const withdrawn = (answer?.data ?? []).filter(
      (copy) => copy.uuid && copy.withdrawal_status && copy.withdrawal_status !== 'lost',
    );
    // Others hold copies of the title too.
    const copy = withdrawn.find(isOwn) ?? withdrawn[0];
    if (!copy) {
      showToast(answer ? 'Aucun exemplaire retiré trouvé' : 'Erreur réseau', 'error');
      return;
    }
    if (!(await send(() => copies.restore(book.uuid, copy.uuid)))) return;
    showToast('Exemplaire réintégré');
    closeOverlay();
    void loadAll();
  };

  return {
    declaringUuid,
    reintegratingUuid,
    handleDeclareUnavailable: (book: Book) => void declare(book.uuid, () => chooseCopy(book)),
    handleReintegrate: (book: Book) => void reintegrate(book.uuid, () => bringBack(book)),
  };
}

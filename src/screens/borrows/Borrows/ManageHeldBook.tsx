import { useNavigation } from '@react-navigation/native';

import { isAdmin } from '../../../api/auth';
import type { Book, BookCopy } from '../../../api/books';
import { outcomeOf } from '../../../api/client/attempt';
import { copies } from '../../../api/copies';
import { Button } from '../../../components/buttons/Button';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useFailureToast, useSend } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { useAuth } from '../../../session/AuthProvider';
import { haptic } from '../../../utils/haptic';
import { BorrowsSection } from './BorrowsSection';

interface Props {
  book: Book;
  onClose: () => void;
}

export function ManageHeldBook({ book, onClose }: Props) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const { isDeclaring, declare } = useDeclaring(book);
  const { isRestoring, restore } = useRestoring(book, onClose);
  const { uuid, title, author, cover_url, cover_external, withdrawal_status: withdrawal } = book;

  const isContributor = !!user?.is_contributor || user?.role === 'contributor';
  const hasRead = !!book.has_borrowed_returned;
  const canManage = isAdmin(user) || !!user?.is_relay_member;
  const canDeclare = canManage && !withdrawal;
  const canRestore = canManage && !!withdrawal && withdrawal !== 'lost';
  const canReview = hasRead || isContributor || user?.role === 'super_admin';
  if (!canDeclare && !canRestore && !canReview) return null;

  const review = () => {
    void haptic('light');
    navigation.navigate('BookReview', {
      book: { uuid, title, author, cover_url, cover_external, has_borrowed_returned: hasRead },
    });
  };
  return (
    <BorrowsSection title={canManage ? 'Gérer ce livre — Relais' : 'Gérer ce livre'}>
      {canDeclare && (
        <Button
          look="dangerOutline"
          icon="alert-triangle"
          label="Déclarer indisponible"
          busyLabel="Chargement…"
          accessibilityLabel={`Déclarer ${title} indisponible`}
          loading={isDeclaring}
          onPress={declare}
        />
      )}
      {canRestore && (
        <GoldButton
          icon="rotate-ccw"
          label="Réintégrer l'exemplaire"
          busyLabel="Réintégration…"
          accessibilityLabel={`Réintégrer un exemplaire de ${title}`}
          loading={isRestoring}
          onPress={restore}
        />
      )}
      {canReview && (
        <OutlineButton
          icon="edit-3"
          label="Revue de lecture"
          accessibilityLabel={`Publier une revue de lecture pour ${title}`}
          onPress={review}
        />
      )}
    </BorrowsSection>
  );
}

const NOT_LOADED = { refusal: 'Impossible de charger les exemplaires' };

function useDeclaring(book: Book) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const isStillHere = useStillHere(book.uuid);
  const [isDeclaring, run] = useBusy();

  const chooseCopy = async () => {
    const answer = await outcomeOf(copies.list(book.uuid));
    if (answer instanceof Error || !answer.data) return tellFailure(answer, NOT_LOADED);
    const active = answer.data.filter((copy) => copy.uuid && !copy.withdrawal_status);
    if (active.length === 0) {
      showToast('Aucun exemplaire actif trouvé pour ce livre.', 'error');
      return;
    }
    const only = active.length === 1 ? { copyUuid: active[0]?.uuid } : {};
    if (isStillHere()) navigation.navigate('BookWithdraw', { book, copies: active, ...only });
  };
  return { isDeclaring, declare: () => void run(chooseCopy) };
}

function useRestoring(book: Book, onClose: () => void) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const { send } = useSend();
  const isStillHere = useStillHere(book.uuid);
  const [isRestoring, run] = useBusy();

  const isOwn = ({ holder_uuid, current_depot_id }: BookCopy) =>
    holder_uuid === user?.uuid || (!!current_depot_id && current_depot_id === user?.relay_depot_id);

  const restore = async () => {
    const answer = await outcomeOf(copies.list(book.uuid));
    if (answer instanceof Error || !answer.data) return tellFailure(answer, NOT_LOADED);
    const withdrawn = answer.data.filter(
      (copy) => copy.uuid && copy.withdrawal_status && copy.withdrawal_status !== 'lost',
    );
    // The member's own copy first: others may hold withdrawn copies of the title too.
    const copy = withdrawn.find(isOwn) ?? withdrawn[0];
    if (!copy) {
      showToast('Aucun exemplaire retiré trouvé', 'error');
      return;
    }
    const done = 'Exemplaire réintégré';
    if (!(await send(() => copies.restore(book.uuid, copy.uuid), { done }))) return;
    if (isStillHere()) onClose();
  };
  return { isRestoring, restore: () => void run(restore) };
}

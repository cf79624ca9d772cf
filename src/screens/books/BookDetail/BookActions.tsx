import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { books, type Book, type BookCopy } from '../../../api/books';
import { cataloguing } from '../../../api/cataloguing';
import { copies } from '../../../api/copies';
import { Button } from '../../../components/buttons/Button';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

interface RestoreProps {
  bookUuid: string;
  /** Without it, the whole title comes back. */
  copyUuid?: string;
  accessibilityLabel: string;
  onRestored: () => void;
}

export function RestoreButton({
  bookUuid,
  copyUuid,
  accessibilityLabel,
  onRestored,
}: RestoreProps) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const restore = async () => {
    const answer = await send(() =>
      copyUuid ? copies.restore(bookUuid, copyUuid) : books.restore(bookUuid),
    );
    if (!answer) return;
    showToast(answer.message || 'Livre réintégré');
    onRestored();
  };
  return (
    <Button
      needsNetwork
      icon="rotate-ccw"
      label="Réintégrer au catalogue"
      accessibilityLabel={accessibilityLabel}
      loading={isBusy()}
      onPress={restore}
    />
  );
}

const TIME_TO_READ_TOAST_MS = 1500;

interface HolderProps {
  book: Book;
  copies: BookCopy[];
}

export function HolderControls({ book, copies: all }: HolderProps) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const [isRestored, setRestored] = useState(false);
  useClosePageIn(isRestored ? TIME_TO_READ_TOAST_MS : null, useLeavePage());
  if (!user) return null;
  const isAside = ({ holder_uuid: holder, withdrawal_status: state }: Book | BookCopy) =>
    holder === user.uuid && !!state && state !== 'lost';
  // Other copies may keep the title in the catalogue while the member's own is put aside.
  const own = all.find(isAside);
  return (
    <>
      {book.holder_uuid === user.uuid && !book.withdrawal_status && (
        <Button
          look="dangerOutline"
          icon="alert-triangle"
          label="Déclarer indisponible"
          accessibilityLabel={`Déclarer "${book.title}" indisponible`}
          accessibilityHint="Signaler un livre perdu, abîmé ou à retirer du catalogue"
          onPress={() => navigation.navigate('BookWithdraw', { book, copies: all })}
        />
      )}
      {(isAside(book) || own) && (
        <RestoreButton
          bookUuid={book.uuid}
          copyUuid={isAside(book) ? undefined : own?.uuid}
          accessibilityLabel={`Réintégrer "${book.title}" dans le catalogue`}
          onRestored={() => setRestored(true)}
        />
      )}
    </>
  );
}

interface ReviewControlProps {
  book: Book;
  /** False for the short record from a list, which does not say whether the member has read the book. */
  isWhole: boolean;
}

export function ReviewControl({ book, isWhole }: ReviewControlProps) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const mayReview = !!book.has_borrowed_returned || !!user?.is_contributor || isAdmin(user);
  if (!mayReview && !isWhole) return null;
  if (!mayReview) {
    return (
      <Text style={[texts.small, styles.note]}>
        Vous devez avoir emprunté et rendu ce livre pour publier une revue.
      </Text>
    );
  }
  return (
    <Button
      look="outline"
      icon="feather"
      label="Écrire une revue"
      accessibilityLabel={`Écrire une revue pour "${book.title}"`}
      onPress={() => navigation.navigate('BookReview', { book })}
    />
  );
}

const REFUSAL = 'Réclamation impossible';

/** For a book whose loan was declared afterwards: the service says whether the member may claim it. */
export function ClaimButton({ book }: { book: Book }) {
  const navigation = useNavigation();
  const { send, isBusy } = useSend();
  const isClaiming = isBusy();
  const { data } = useRecord(['book', book.uuid, 'claimable'], () => books.claimable(book.uuid), {
    shows: ['copies', 'loans'],
  });
  if (!data?.claimable) return null;

  const claim = async () => {
    const answer = await send(() => cataloguing.claim(book.uuid), {
      refusal: REFUSAL,
      failure: (error) => (error as Error).message || REFUSAL,
      done: 'Réclamation enregistrée',
    });
    if (answer && navigation.isFocused()) navigation.goBack();
  };
  const confirm = () =>
    ask(
      '📖 Réclamer ce livre',
      'En réclamant ce livre, vous vous engagez à le recevoir dans les 14 jours. Le détenteur actuel sera notifié.',
      { yes: 'Confirmer', onYes: claim, by: 'phone' },
    );
  return (
    <Button
      look="blue"
      icon="flag"
      label={isClaiming ? 'Réclamation...' : 'Réclamer ce livre'}
      accessibilityLabel={isClaiming ? 'Réclamation en cours' : `Réclamer "${book.title}"`}
      disabled={isClaiming}
      onPress={confirm}
    />
  );
}

export function JourneyButton({ book: { uuid, title } }: { book: Book }) {
  const navigation = useNavigation();
  return (
    <Button
      look="tinted"
      icon="map-marker-path"
      label="Voir le parcours sur carte"
      accessibilityLabel={`Voir le parcours géographique de "${title}" sur une carte`}
      accessibilityHint="Ouvre la carte et affiche tous les dépôts et détenteurs ayant eu ce livre en circulation."
      onPress={() => {
        void haptic('light');
        navigation.navigate('BookJourney', { bookUuid: uuid, bookTitle: title });
      }}
    />
  );
}

const styles = themedStyles(() => ({
  note: { color: Colors.textFaint, ...texts.italic, textAlign: 'center' },
}));

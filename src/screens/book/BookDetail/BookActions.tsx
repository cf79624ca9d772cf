import { useState } from 'react';
import { Text } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book, BookCopy } from '../../../api/books';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Button } from '../../../components/buttons/Button';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { RestoreButton } from './RestoreButton';

/** Time to read that the title is back. */
const BEFORE_LEAVING = 1500;

/** For whoever holds the title: a lost or damaged book is declared, and may come back. */
export function HolderControls({ book, copies }: { book: Book; copies: BookCopy[] }) {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const status = book.withdrawal_status;
  const [isRestored, setRestored] = useState(false);
  useClosePageIn(isRestored ? BEFORE_LEAVING : null, useLeavePage());
  if (!user || book.holder_uuid !== user.uuid || status === 'lost') return null;
  if (status) {
    return (
      <RestoreButton
        bookUuid={book.uuid}
        accessibilityLabel={`Réintégrer "${book.title}" dans le catalogue`}
        onRestored={() => setRestored(true)}
      />
    );
  }
  return (
    <Button
      look="dangerOutline"
      icon="alert-triangle"
      label="Déclarer indisponible"
      accessibilityLabel={`Déclarer "${book.title}" indisponible`}
      accessibilityHint="Signaler un livre perdu, abîmé ou à retirer du catalogue"
      onPress={() => navigation.navigate('BookWithdraw', { book, copies })}
    />
  );
}

/** Whoever has read the book may review it; so may those who keep the catalogue. */
export function ReviewControl({ book }: { book: Book }) {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const mayReview =
    isSet(book.has_borrowed_returned) ||
    isSet(user?.is_contributor) ||
    user?.role === 'admin' ||
    user?.role === 'super_admin';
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

export function JourneyButton({ book: { uuid, title } }: { book: Book }) {
  const navigation = useAppNavigation();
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
  note: { color: Colors.textFaint, fontStyle: 'italic', textAlign: 'center' },
}));

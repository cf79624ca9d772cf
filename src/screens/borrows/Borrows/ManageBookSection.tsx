import { View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book } from '../../../api/books';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { SheetHeading } from './SheetHeading';

export interface Managing {
  book: Book;
  /** Relay members and administrators look after the copies. */
  canManage: boolean;
  /** Others review a book once they have read it. */
  mayAlwaysReview: boolean;
  declaringUuid: string | null;
  reintegratingUuid: string | null;
  onDeclare: (book: Book) => void;
  onReintegrate: (book: Book) => void;
  onReview: (book: Book) => void;
}

/** Nothing for a member who can change nothing. */
export function ManageBookSection({ book, canManage, ...managing }: Managing) {
  const { title, withdrawal_status: withdrawal } = book;
  const canDeclare = canManage && !withdrawal;
  const canReintegrate = canManage && !!withdrawal && withdrawal !== 'lost';
  const canReview = managing.mayAlwaysReview || isSet(book.has_borrowed_returned);
  if (!canDeclare && !canReintegrate && !canReview) return null;
  return (
    <View style={styles.section}>
      <SheetHeading>{canManage ? 'Gérer ce livre — Relais' : 'Gérer ce livre'}</SheetHeading>
      {canDeclare && (
        <PageButton
          look="dangerOutline"
          icon="alert-triangle"
          label="Déclarer indisponible"
          busyLabel="Chargement…"
          accessibilityLabel={`Déclarer ${title} indisponible`}
          loading={managing.declaringUuid === book.uuid}
          disabled={!!managing.declaringUuid}
          onPress={() => managing.onDeclare(book)}
        />
      )}
      {canReintegrate && (
        <PageButton
          icon="rotate-ccw"
          label="Réintégrer l'exemplaire"
          busyLabel="Réintégration…"
          accessibilityLabel={`Réintégrer un exemplaire de ${title}`}
          loading={managing.reintegratingUuid === book.uuid}
          disabled={!!managing.reintegratingUuid}
          onPress={() => managing.onReintegrate(book)}
        />
      )}
      {canReview && (
        <PageButton
          look="outline"
          icon="edit-3"
          label="Revue de lecture"
          accessibilityLabel={`Publier une revue de lecture pour ${title}`}
          onPress={() => managing.onReview(book)}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
}));

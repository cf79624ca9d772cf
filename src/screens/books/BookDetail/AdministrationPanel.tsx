import { useState } from 'react';
import { Text, View } from 'react-native';

import type { Book, BookCopy } from '../../../api/books';
import type { CopySummary } from '../../../api/copies';
import { isAvailable } from '../../../components/book/bookFacts';
import { Button } from '../../../components/buttons/Button';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { RestoreButton } from './BookActions';
import { holderName } from './BookInformation';
import { EditBookSheet } from './EditBookSheet';
import { withdrawalTexts } from './withdrawalTexts';
import { WithdrawCopySheet } from './WithdrawCopySheet';

interface Props {
  book: Book;
  copies?: BookCopy[];
  summary?: CopySummary;
  onChange: (changes: Partial<Book>) => void;
}

export function AdministrationPanel({ book, copies, summary, onChange }: Props) {
  const [isEditing, setEditing] = useState(false);
  const [isWithdrawing, setWithdrawing] = useState(false);
  return (
    <View style={styles.panel}>
      <View style={styles.box}>
        <Text style={[texts.medium, texts.accent]}>Situation actuelle</Text>
        {situation(book, summary).map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Text style={texts.small}>{label}</Text>
            <Text style={[texts.medium, styles.value]}>{value}</Text>
          </View>
        ))}
        {book.withdrawal_reason ? (
          <View>
            <Text style={texts.small}>Motif du retrait</Text>
            <Text style={[texts.small, styles.reason]}>{book.withdrawal_reason}</Text>
          </View>
        ) : null}
      </View>
      {book.withdrawal_status ? (
        <RestoreButton
          bookUuid={book.uuid}
          accessibilityLabel={`Réintégrer ${book.title}`}
          onRestored={() => onChange({ withdrawal_status: null, withdrawal_reason: null })}
        />
      ) : (
        <>
          <Button
            icon="edit"
            label="Modifier les informations"
            accessibilityLabel="Modifier les informations du livre"
            onPress={() => setEditing(true)}
          />
          <Button
            look="danger"
            icon="x-circle"
            label="Retirer du catalogue"
            accessibilityLabel="Retirer le livre du catalogue"
            onPress={() => setWithdrawing(true)}
          />
        </>
      )}
      <EditBookSheet
        visible={isEditing}
        book={book}
        onClose={() => setEditing(false)}
        onChange={onChange}
      />
      <WithdrawCopySheet
        visible={isWithdrawing}
        book={book}
        copies={copies}
        onClose={() => setWithdrawing(false)}
      />
    </View>
  );
}

function situation(book: Book, summary?: CopySummary) {
  const { withdrawal_status: status, active_borrower_name: borrower } = book;
  return [
    ['Statut', status ? withdrawalTexts(status).status : 'Disponible'],
    [
      'Disponibilité',
      isAvailable(book) || !book.is_borrowed
        ? 'Disponible'
        : `Emprunté${borrower ? ` par ${borrower}` : ''}`,
    ],
    ['Exemplaires', `${summary?.total ?? '?'} au total (${summary?.available ?? '?'} dispo.)`],
    ['Emprunts', `${book.borrow_count || 0} au total`],
    ['Détenteur', holderName(book) || 'N/A'],
    ['ISBN', book.isbn || book.isbn10 || 'N/A'],
  ];
}

const styles = themedStyles(() => ({
  panel: { gap: 12 },
  box: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
  row: { flexDirection: 'row', gap: Spacing.md },
  value: { flex: 1, fontSize: 13, lineHeight: 19, textAlign: 'right' },
  reason: { color: Colors.text, ...texts.italic },
}));

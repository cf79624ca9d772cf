import { Text, View } from 'react-native';

import { isSet } from '../../../../api/auth';
import { PageButton } from '../../../../components/buttons/PageButton';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';

const WITHDRAWN = new Map([
  ['lost', 'Perdu'],
  ['damaged', 'Abîmé'],
]);

function situation({ book, copies }: Pick<ShownDetail, 'book' | 'copies'>) {
  const status = book.withdrawal_status;
  const borrower = book.active_borrower_name;
  const { total = '?', available = '?' } = copies?.summary ?? {};
  const holder =
    book.current_holder_name || book.copy_holder_name || book.holder_name || book.owner_name;
  return [
    ['Statut', status ? (WITHDRAWN.get(status) ?? 'Retiré du catalogue') : 'Disponible'],
    [
      'Disponibilité',
      isSet(book.is_borrowed) ? `Emprunté${borrower ? ` par ${borrower}` : ''}` : 'Disponible',
    ],
    ['Exemplaires', `${total} au total (${available} dispo.)`],
    ['Emprunts', `${book.borrow_count || 0} au total`],
    ['Détenteur', holder || 'N/A'],
    ['ISBN', book.isbn || book.isbn10 || 'N/A'],
  ];
}

/** What administrators see and do in place of borrowing. */
export function AdministrationPanel({ detail }: { detail: ShownDetail }) {
  const { book } = detail;
  return (
    <View style={styles.panel}>
      <View style={styles.box}>
        <Text style={styles.title}>Situation actuelle</Text>
        {situation(detail).map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
        {book.withdrawal_reason ? (
          <View style={styles.reason}>
            <Text style={styles.label}>Motif du retrait</Text>
            <Text style={styles.reasonText}>{book.withdrawal_reason}</Text>
          </View>
        ) : null}
      </View>
      {book.withdrawal_status ? (
        <PageButton
          needsNetwork
          icon="rotate-ccw"
          label="Réintégrer au catalogue"
          accessibilityLabel={`Réintégrer ${book.title}`}
          loading={detail.submitting}
          onPress={detail.handleRestore}
        />
      ) : (
        <>
          <PageButton
            icon="edit"
            label="Modifier les informations"
            accessibilityLabel="Modifier les informations du livre"
            onPress={detail.openEditModal}
          />
          <PageButton
            look="danger"
            icon="x-circle"
            label="Retirer du catalogue"
            accessibilityLabel="Retirer le livre du catalogue"
            onPress={detail.openWithdrawModal}
          />
        </>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  panel: { gap: 12 },
  box: {
    gap: Spacing.sm,
    padding: Spacing.md,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  title: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 14 },
  row: { flexDirection: 'row', gap: Spacing.md },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  value: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'right',
  },
  reason: { gap: 2 },
  reasonText: {
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 13,
    fontStyle: 'italic',
    lineHeight: 19,
  },
}));

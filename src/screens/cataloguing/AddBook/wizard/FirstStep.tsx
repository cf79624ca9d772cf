import { ActivityIndicator, Text, View } from 'react-native';

import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { InfoBanner } from '../../../../components/notices/InfoBanner';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { IsbnRow } from '../../shared/IsbnRow';
import { GenreField } from '../fields/GenreField';
import { MainFields } from '../fields/MainFields';
import { FoundCard } from '../FoundCard';
import type { AddBook } from '../useAddBook';

export function FirstStep({ addBook }: { addBook: AddBook }) {
  const { isbn, found, form, change, errors, isEditable } = addBook;
  const isLocked = !isEditable;
  return (
    <>
      <InfoBanner variant="warning" message="Saisie manuelle · Les champs * sont obligatoires" />
      <View style={styles.isbn}>
        <FieldLabel>ISBN (optionnel)</FieldLabel>
        <IsbnRow isbn={isbn} accessibilityLabel="ISBN (optionnel)" searchOnLeaving />
        {found && !isbn.isSearching && <FoundCard found={found} isShort />}
        {!found && !isbn.isSearching && (
          <Text style={styles.hint}>
            Optionnel : saisissez l&apos;ISBN (ou scannez le code-barres) pour pré-remplir
            automatiquement les champs ci-dessous.
          </Text>
        )}
      </View>
      <View style={isLocked && styles.locked}>
        {isbn.isSearching && (
          <View style={styles.searching}>
            <ActivityIndicator size="small" color={Colors.gold} />
            <Text style={styles.hint}>Recherche du livre…</Text>
          </View>
        )}
        <MainFields form={form} change={change} errors={errors} isLocked={isLocked} />
        <GenreField form={form} change={change} isLocked={isLocked} />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  isbn: { gap: Spacing.sm, marginVertical: Spacing.md },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  locked: { opacity: 0.4, pointerEvents: 'none' },
  searching: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginBottom: 12 },
}));

import { Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import type { AddBook } from './useAddBook';

function labelFor(isKnown: boolean, count: number): string {
  if (isKnown) return count > 1 ? `Ajouter ${count} exemplaires` : "Ajouter l'exemplaire";
  return count > 1 ? `Publier le livre (${count} ex.)` : 'Publier le livre';
}

export function PublishButton({ addBook }: { addBook: AddBook }) {
  const { found, newCopies, submission } = addBook;
  const { isOffline } = useOfflineDisabled();
  const isKnown = found?.isKnown ?? false;
  const label = labelFor(isKnown, newCopies.copies.count);
  const spoken = isKnown ? label : 'Publier le livre';
  return (
    <View style={styles.block}>
      <GoldButton
        label={label}
        accessibilityLabel={`${spoken}${isOffline ? ' (indisponible hors connexion)' : ''}`}
        // A second press before the page has closed would add the copies again.
        disabled={isOffline || submission.isSubmitted}
        loading={submission.isSubmitting}
        onPress={submission.handleSubmit}
      />
      {isOffline && <Text style={styles.note}>Hors-ligne — action indisponible</Text>}
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.xs },
  note: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));

import { Text, View } from 'react-native';

import { a11yHdr } from '../../../../utils/a11y';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import type { NewCopiesState } from '../form/useNewCopies';
import type { AddBook } from '../useAddBook';

function locationText({ copies, depots, members }: NewCopiesState): string {
  switch (copies.holderKind) {
    case 'depot':
      return depots.find(({ id }) => id === copies.depotId)?.name ?? 'Point relais';
    case 'member':
      return members.find(({ id }) => id === copies.memberId)?.name ?? 'Membre';
    default:
      return 'Siège Tezi Varandel';
  }
}

/** All that is going to be published. What is optional and empty has no row. */
export function Summary({ addBook }: { addBook: AddBook }) {
  const { isbn, form, newCopies } = addBook;
  const { cover } = form;
  const rows: [label: string, value: string][] = [
    ['ISBN', isbn.text.trim() || '—'],
    ['Titre', form.title || '—'],
    ['Sous-titre', form.subtitle],
    ['Auteur', form.author || '—'],
    ['Genre', form.genre],
    ['Année', form.published_year],
    ['Pages', form.pages],
    ['Langue', form.language],
    ['État', form.condition_state],
    ['Résumé', form.description],
    ['Tags', form.tags],
    ['Couverture', (cover && (cover.isFromIsbn ? 'Depuis ISBN' : 'Photo locale')) || 'Aucune'],
    ['Exemplaires', String(newCopies.copies.count)],
    ['Localisation', locationText(newCopies)],
  ];
  return (
    <>
      <Text {...a11yHdr(3)} style={styles.title}>
        Récapitulatif
      </Text>
      {rows
        .filter(([, value]) => value !== '')
        .map(([label, value]) => (
          <View key={label} accessible style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text numberOfLines={label === 'Résumé' ? 3 : undefined} style={styles.value}>
              {value}
            </Text>
          </View>
        ))}
    </>
  );
}

const styles = themedStyles(() => ({
  title: {
    marginBottom: Spacing.sm,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 17,
  },
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  label: {
    width: 96,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
  },
  value: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    lineHeight: 20,
  },
}));

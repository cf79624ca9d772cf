import { Text, View } from 'react-native';

import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { BookForm } from './bookForm';
import type { NewCopiesState } from './useNewCopies';

function locationText({ copies, depots, members }: NewCopiesState): string {
  switch (copies.holderKind) {
    case 'depot':
      return depots.data?.find(({ id }) => id === copies.depotId)?.name ?? 'Point relais';
    case 'member':
      return members.find(({ id }) => id === copies.memberId)?.name ?? 'Membre';
    default:
      return 'Siège Tezi Varandel';
  }
}

interface Props {
  isbn: string;
  form: BookForm;
  newCopies: NewCopiesState;
}

export function BookRecap({ isbn, form, newCopies }: Props) {
  const { cover } = form;
  const rows: [label: string, value: string][] = [
    ['ISBN', isbn.trim() || '—'],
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
      <Text {...a11yHdr(3)} style={[texts.heading, styles.title]}>
        Récapitulatif
      </Text>
      {rows
        .filter(([, value]) => value !== '')
        .map(([label, value]) => (
          <View key={label} accessible style={styles.row}>
            <Text style={[texts.muted, styles.label]}>{label}</Text>
            <Text
              numberOfLines={label === 'Résumé' ? 3 : undefined}
              style={[texts.medium, layout.fill]}
            >
              {value}
            </Text>
          </View>
        ))}
    </>
  );
}

const styles = themedStyles(() => ({
  title: { marginBottom: Spacing.sm },
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderTopColor: Colors.borderFaint,
  },
  label: { minWidth: 96 },
}));

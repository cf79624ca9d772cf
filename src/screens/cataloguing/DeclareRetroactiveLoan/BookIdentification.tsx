/*
 * Lets the member say which book is being declared, by an ISBN search or by hand, and add its
 * cover and condition. The draft belongs to the parent: inputs show its values and report edits
 * through change, while the search row works on the separate isbn object. Between the search and
 * the fields, a local component tells what the search gave, from the draft's found entry and the
 * isUnknown flag.
 */
import { Text, View } from 'react-native';

import { CONDITIONS } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Input } from '../../../components/inputs/Input';
import { Card } from '../../../components/lists/Card';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { IsbnRow, type IsbnSearch } from '../shared/IsbnRow';
import type { Draft } from './declaredBook';
import { DeclaredCover } from './DeclaredCover';

interface Props {
  draft: Draft;
  /**
   * Takes just the fields that differ; the inputs here pass one at a time, such as { author }.
   */
  change: (changes: Partial<Draft>) => void;
  isbn: IsbnSearch;
  isUnknown: boolean;
}

export function BookIdentification({ draft, change, isbn, isUnknown }: Props) {
  // The chips use the condition's own text as key, so what onPress reports can go into the draft
  // as it is.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text {...a11yHdr(2)} style={texts.heading}>
          Identifier le livre
        </Text>
        <Text style={texts.small}>
          Scannez le code-barres ISBN ou saisissez-le manuellement. Si le livre existe déjà dans le
          catalogue, il sera réutilisé.
        </Text>
      </View>
      <IsbnRow
        isbn={isbn}
        accessibilityLabel="ISBN (13 chiffres)"
        placeholder="ISBN (13 chiffres)"
        scanLabel="Scanner code-barres"
        searchLabel="Rechercher"
      />
      <LookUpResult found={draft.found} isUnknown={isUnknown} />
      <View>
        <Input
          label="Titre"
          required
          placeholder="Titre du livre"
          value={draft.title}
          onChangeText={(title) => change({ title })}
        />
        <Input
          label="Auteur"
          required
          placeholder="Auteur"
          value={draft.author}
          onChangeText={(author) => change({ author })}
        />
        <Input
          label="Éditeur (optionnel)"
          placeholder="Éditeur"
          value={draft.publisher}
          onChangeText={(publisher) => change({ publisher })}
        />
        <Input
          label="Année (optionnel)"
          placeholder="2024"
          keyboardType="number-pad"
          value={draft.year}
          onChangeText={(year) => change({ year })}
          style={layout.field}
        />
      </View>
      <DeclaredCover cover={draft.cover} onChange={(cover) => change({ cover })} />
      <ChipGroup
        title="État du livre"
        required
        options={CONDITIONS.map((condition) => ({
          key: condition,
          label: condition,
          accessibilityLabel: `État : ${condition}`,
        }))}
        chosen={draft.condition}
        onPress={(condition) => change({ condition })}
      />
    </Card>
  );
}

/**
 * Has three outcomes: a warning for an unknown ISBN, nothing while no book is found, or a panel
 * with the record, followed by a note if the catalogue already has the book.
 */
function LookUpResult({ found, isUnknown }: Pick<Draft, 'found'> & { isUnknown: boolean }) {
  // Tested first, so the warning wins even if the draft still holds a found book.
  if (isUnknown) {
    return (
      <InfoBanner
        variant="danger"
        message="ISBN non reconnu. Saisie manuelle ci-dessous. Un administrateur validera votre demande."
      />
    );
  }
  if (!found) return null;
  const { record, source } = found;
  // Filtering before joining drops a missing part along with its separator: an author and 1862
  // give "author · 1862", the year alone gives "1862", and neither gives an empty string, which
  // hides the line.
  const edition = [record.author, record.published_year].filter(Boolean).join(' · ');
  // A uuid on the record is what marks a book as already in the catalogue. Both views are
  // accessible, so a screen reader takes each as one element instead of stopping at every text
  // inside.
  return (
    <>
      <View accessible style={styles.panel}>
        <Text
          style={[texts.label, texts.accent]}
        >{`TROUVÉ VIA ${source?.toUpperCase() ?? ''}`}</Text>
        <Text style={texts.strong}>{record.title}</Text>
        {edition ? <Text style={texts.small}>{edition}</Text> : null}
      </View>
      {record.uuid ? (
        <View accessible style={layout.columns}>
          <Icon name="check" size={16} color={Colors.green} />
          <Text style={[texts.small, layout.fill]}>
            Ce livre existe déjà dans le catalogue Tezi Varandel. Votre déclaration sera soumise
            pour approbation et un exemplaire supplémentaire sera créé après validation.
          </Text>
        </View>
      ) : null}
    </>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.md },
  head: { gap: Spacing.xs },
  panel: {
    gap: 2,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldCard,
  },
}));

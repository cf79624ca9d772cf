/*
 * Lays out the book part of a declaration: the ISBN search and its result, the book's fields, the
 * cover and the condition. No state is kept here: values are read from the declaration's draft,
 * and an edit goes back as a change naming the one field it touches. The fields show whatever the
 * search gave, so a found book can be corrected and an unknown one typed in.
 */
import { Text, View } from 'react-native';

import { CONDITIONS } from '../../../api/books';
import { Card } from '../../../components/lists/Card';
import { Chip } from '../../../components/inputs/Chip';
import { Input } from '../../../components/inputs/Input';
import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { IsbnRow } from '../shared/IsbnRow';
import { CoverField } from './CoverField';
import { LookUpResult } from './LookUpResult';
import type { Declaration } from './useDeclaration';

/** Which book it is: found by its ISBN, or written down. */
export function BookForm({ declaration }: { declaration: Declaration }) {
  // Typing a title sends { title } and picking a cover sends { cover }, so an edit never carries a
  // stale copy of the other fields. The ISBN takes another way, through the declaration.isbn
  // object given to IsbnRow.
  const { draft, change } = declaration;
  // The year is text in the draft: number-pad only picks the keyboard and does not keep other
  // characters out, pasted ones for instance. A condition's text is at once its key, its label and
  // the value stored, so a chip is active when its text equals draft.condition.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <Text {...a11yHdr(2)} style={styles.title}>
          Identifier le livre
        </Text>
        <Text style={styles.hint}>
          Scannez le code-barres ISBN ou saisissez-le manuellement. Si le livre existe déjà dans le
          catalogue, il sera réutilisé.
        </Text>
      </View>
      <IsbnRow
        isbn={declaration.isbn}
        accessibilityLabel="ISBN (13 chiffres)"
        placeholder="ISBN (13 chiffres)"
        scanLabel="Scanner code-barres"
        searchLabel="Rechercher"
      />
      <LookUpResult found={draft.found} isUnknown={declaration.isUnknown} />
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
          style={styles.last}
        />
      </View>
      <CoverField cover={draft.cover} onChange={(cover) => change({ cover })} />
      <ChipGroup title="État du livre" required>
        {CONDITIONS.map((condition) => (
          <Chip
            key={condition}
            label={condition}
            active={condition === draft.condition}
            accessibilityLabel={`État : ${condition}`}
            onPress={() => change({ condition })}
          />
        ))}
      </ChipGroup>
    </Card>
  );
}

/**
 * The card's gap already parts the year from the cover field, so that last input drops its bottom
 * margin.
 */
const styles = themedStyles(() => ({
  card: { gap: Spacing.md, marginBottom: 0 },
  head: { gap: Spacing.xs },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 24 },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  last: { marginBottom: 0 },
}));

import { View, type ViewStyle } from 'react-native';

import { CONDITIONS } from '../../../api/books';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Input } from '../../../components/inputs/Input';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { GENRES_ALL } from '../../../utils/genres';
import type { BookForm } from './bookForm';
import type { StepErrors } from './newBook';

export interface FieldsProps {
  form: BookForm;
  change: (changes: Partial<BookForm>) => void;
}

interface LockableProps extends FieldsProps {
  isLocked?: boolean;
}

export function MainFields({
  form,
  change,
  errors = {},
  isLocked = false,
}: LockableProps & { errors?: StepErrors }) {
  const editable = !isLocked;
  return (
    <>
      <Input
        label="Titre"
        required
        placeholder="Titre du livre"
        editable={editable}
        error={errors.title}
        value={form.title}
        onChangeText={(title) => change({ title })}
      />
      <Input
        label="Sous-titre"
        placeholder="Sous-titre (optionnel)"
        editable={editable}
        value={form.subtitle}
        onChangeText={(subtitle) => change({ subtitle })}
      />
      <Input
        label="Auteur"
        required
        placeholder="Nom de l'auteur"
        editable={editable}
        error={errors.author}
        value={form.author}
        onChangeText={(author) => change({ author })}
      />
    </>
  );
}

export const GenreField = ({ form, change, isLocked }: LockableProps) => (
  <ChipField
    label="Genre"
    names={GENRES_ALL}
    value={form.genre}
    onChange={(genre) => change({ genre })}
    isRow
    isLocked={isLocked}
  />
);

const LANGUAGES = ['Français', 'Anglais', 'Malgache', 'Espagnol', 'Arabe', 'Autre'];

export const EditionFields = ({ form, change }: FieldsProps) => (
  <>
    <View style={styles.pair}>
      <Input
        label="Éditeur"
        placeholder="Éditeur"
        value={form.publisher}
        onChangeText={(publisher) => change({ publisher })}
        style={layout.fill}
      />
      <Input
        label="Année"
        placeholder="2024"
        keyboardType="number-pad"
        value={form.published_year}
        onChangeText={(published_year) => change({ published_year })}
        style={styles.number}
      />
    </View>
    <View style={styles.pair}>
      <Input
        label="Pages"
        placeholder="200"
        keyboardType="number-pad"
        value={form.pages}
        onChangeText={(pages) => change({ pages })}
        style={styles.number}
      />
      <ChipField
        label="Langue"
        names={LANGUAGES}
        value={form.language}
        onChange={(language) => change({ language })}
        style={layout.fill}
      />
    </View>
  </>
);

export const ContentFields = ({ form, change }: FieldsProps) => (
  <>
    <ChipField
      label="État du livre"
      names={CONDITIONS}
      value={form.condition_state}
      onChange={(condition_state) => change({ condition_state })}
    />
    <Input
      label="Résumé"
      placeholder="Résumé du livre…"
      multiline
      numberOfLines={4}
      maxLength={1000}
      value={form.description}
      onChangeText={(description) => change({ description })}
    />
    <Input
      label="Tags (séparés par virgule)"
      placeholder="aventure, jeunesse, classique"
      value={form.tags}
      onChangeText={(tags) => change({ tags })}
    />
  </>
);

interface ChipFieldProps<Name extends string> {
  label: string;
  names: readonly Name[];
  /** Perhaps none of the names: the record of an ISBN has its own words. */
  value: string;
  onChange: (name: Name) => void;
  isRow?: boolean;
  isLocked?: boolean;
  style?: ViewStyle;
}

const ChipField = <Name extends string>({
  label,
  names,
  value,
  onChange,
  isRow,
  isLocked,
  style,
}: ChipFieldProps<Name>) => (
  <ChipGroup
    title={label}
    options={names.map((name) => ({
      key: name,
      label: name,
      accessibilityLabel: `${label} : ${name}`,
    }))}
    chosen={value as Name}
    onPress={onChange}
    isRow={isRow}
    disabled={isLocked}
    style={[styles.field, style]}
  />
);

const styles = themedStyles(() => ({
  pair: { flexDirection: 'row', gap: 12 },
  number: { width: 80 },
  field: { marginBottom: Spacing.md },
}));

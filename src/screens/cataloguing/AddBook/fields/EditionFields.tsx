import { View } from 'react-native';

import { Input } from '../../../../components/inputs/Input';
import { themedStyles } from '../../../../theme/themedStyles';
import { LANGUAGES } from '../form/bookForm';
import { ChipField } from './ChipField';
import type { FieldsProps } from './MainFields';

export function EditionFields({ form, change }: FieldsProps) {
  return (
    <>
      <View style={styles.row}>
        <Input
          label="Éditeur"
          placeholder="Éditeur"
          value={form.publisher}
          onChangeText={(publisher) => change({ publisher })}
          style={styles.wide}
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
      <View style={styles.row}>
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
          style={styles.wide}
        />
      </View>
    </>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 12 },
  wide: { flex: 1 },
  number: { width: 80 },
}));

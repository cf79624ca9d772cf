import { CONDITIONS } from '../../../../api/books';
import { Input } from '../../../../components/inputs/Input';
import { themedStyles } from '../../../../theme/themedStyles';
import { ChipField } from './ChipField';
import type { FieldsProps } from './MainFields';

export function ContentFields({ form, change }: FieldsProps) {
  return (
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
        inputStyle={styles.summary}
      />
      <Input
        label="Tags (séparés par virgule)"
        placeholder="aventure, jeunesse, classique"
        value={form.tags}
        onChangeText={(tags) => change({ tags })}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  summary: { minHeight: 100 },
}));

import { Input } from '../../../../components/inputs/Input';
import type { BookForm } from '../form/bookForm';
import type { StepErrors } from '../form/validateStep';

export interface FieldsProps {
  form: BookForm;
  change: (changes: Partial<BookForm>) => void;
}

interface Props extends FieldsProps {
  errors?: StepErrors;
  isLocked?: boolean;
}

export function MainFields({ form, change, errors = {}, isLocked = false }: Props) {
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

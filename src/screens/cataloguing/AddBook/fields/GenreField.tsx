import { GENRES_ALL } from '../../../../utils/genres';
import { ChipField } from './ChipField';
import type { FieldsProps } from './MainFields';

export function GenreField({ form, change, isLocked }: FieldsProps & { isLocked?: boolean }) {
  return (
    <ChipField
      label="Genre"
      names={GENRES_ALL}
      value={form.genre}
      onChange={(genre) => change({ genre })}
      isRow
      isLocked={isLocked}
    />
  );
}

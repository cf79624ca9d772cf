import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { useToast } from '../../../feedback/useToast';
import { GENRES_ALL, genreIcon } from '../../../utils/genres';
import { MOST_GENRES } from './profileForm';

interface Props {
  chosen: string[];
  onChange: (genres: string[]) => void;
  isRow?: boolean;
  disabled?: boolean;
}

export function GenreChoice({ chosen, onChange, isRow, disabled }: Props) {
  const { showToast } = useToast();
  const toggle = (genre: string) => {
    if (chosen.includes(genre)) onChange(chosen.filter((other) => other !== genre));
    else if (chosen.length < MOST_GENRES) onChange([...chosen, genre]);
    else showToast(`Maximum ${MOST_GENRES} genres préférés`, 'error');
  };
  return (
    <ChipGroup
      title="Genres préférés"
      isTitleHidden
      isRow={isRow}
      options={GENRES_ALL.map((genre) => ({
        key: genre,
        label: genre,
        icon: isRow ? undefined : genreIcon(genre),
        accessibilityLabel: `${chosen.includes(genre) ? 'Retirer' : 'Ajouter'} le genre ${genre}`,
      }))}
      chosen={chosen}
      disabled={disabled}
      onPress={toggle}
    />
  );
}

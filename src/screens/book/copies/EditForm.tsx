import { CONDITIONS } from '../../../api/books';
import { Chip } from '../../../components/inputs/Chip';
import { Input } from '../../../components/inputs/Input';
import { themedStyles } from '../../../theme/themedStyles';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { PlaceFields } from './PlaceFields';
import type { CopyManager } from './useCopyManager';
import type { PlaceChoices } from './usePlaceChoices';

const PLACE_TEXTS = {
  title: 'Localisation',
  member: 'Membre',
  chooseDepot: 'Choisir le dépôt',
  chooseMember: 'Choisir le membre détenteur',
  noMember: 'Aucun membre.',
};

interface Props {
  manager: CopyManager;
  choices: PlaceChoices;
}

export function EditForm({ manager: { draft, change }, choices }: Props) {
  return (
    <>
      <ChipGroup title="État du livre">
        {CONDITIONS.map((condition) => (
          <Chip
            key={condition}
            label={condition}
            active={condition === draft.condition}
            onPress={() => change({ condition })}
          />
        ))}
      </ChipGroup>
      <Input
        multiline
        numberOfLines={3}
        label="Notes de condition"
        placeholder="Couverture cornée, annotations…"
        value={draft.notes}
        onChangeText={(notes) => change({ notes })}
        style={styles.field}
        inputStyle={styles.notes}
      />
      <PlaceFields
        texts={PLACE_TEXTS}
        place={draft.place}
        onChange={(place) => change({ place })}
        {...choices}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  field: { marginBottom: 0 },
  notes: { minHeight: 84 },
}));

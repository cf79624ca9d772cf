import { CONDITIONS, type BookCopy } from '../../../api/books';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Input } from '../../../components/inputs/Input';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import type { CopyDraft } from './copyDraft';
import { CopyPlaceFields, type PlaceChoices } from './CopyPlaceFields';

interface Props {
  draft: CopyDraft;
  change: (changes: Partial<CopyDraft>) => void;
}

const KEPT_AT = {
  title: 'Localisation',
  member: 'Membre',
  chooseDepot: 'Choisir le dépôt',
  chooseMember: 'Choisir le membre détenteur',
  noMember: 'Aucun membre.',
};

export function EditForm({ draft, change, choices }: Props & { choices: PlaceChoices }) {
  return (
    <>
      <ChipGroup
        title="État du livre"
        options={CONDITIONS}
        chosen={draft.condition}
        onPress={(condition) => change({ condition })}
      />
      <Input
        multiline
        numberOfLines={3}
        label="Notes de condition"
        placeholder="Couverture cornée, annotations…"
        value={draft.notes}
        onChangeText={(notes) => change({ notes })}
        style={layout.field}
        inputStyle={styles.notes}
      />
      <CopyPlaceFields
        texts={KEPT_AT}
        place={draft.place}
        onChange={(place) => change({ place })}
        {...choices}
      />
    </>
  );
}

const GOES_TO = {
  title: 'Transférer vers',
  member: 'Membre Relais',
  chooseDepot: 'Dépôt destination',
  chooseMember: 'Membre relais destination',
  noMember: 'Aucun membre relais disponible.',
};

interface TransferProps extends Props {
  copy: BookCopy;
  choices: PlaceChoices;
}

export function TransferForm({ copy, draft, change, choices }: TransferProps) {
  const { items, isLoading } = choices.relayMembers;
  const others = items?.filter(({ id }) => String(id) !== String(copy.current_holder_id));
  return (
    <CopyPlaceFields
      texts={GOES_TO}
      place={draft.destination}
      onChange={(destination) => change({ destination })}
      depots={choices.depots}
      members={{ items: others, isLoading }}
    />
  );
}

/** A function, since the colours change with the theme. */
const reasons = () => [
  { key: 'lost', label: 'Perdu', color: Colors.danger },
  { key: 'damaged', label: 'Abîmé', color: Colors.warning },
  { key: 'withdrawn', label: 'Retiré du catalogue', color: Colors.textMuted },
];

export function WithdrawForm({ draft, change }: Props) {
  return (
    <>
      <ChipGroup
        title="Raison du retrait"
        options={reasons()}
        chosen={draft.status}
        onPress={(status) => change({ status })}
      />
      <Input
        multiline
        numberOfLines={2}
        label="Détails (optionnel)"
        placeholder="Expliquez la raison…"
        value={draft.reason}
        onChangeText={(reason) => change({ reason })}
        style={layout.field}
        inputStyle={styles.details}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  notes: { minHeight: 84 },
  details: { minHeight: 64 },
}));

import type { BookCopy } from '../../../api/books';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { PlaceFields } from './PlaceFields';
import type { CopyManager } from './useCopyManager';
import type { PlaceChoices } from './usePlaceChoices';

const PLACE_TEXTS = {
  title: 'Transférer vers',
  member: 'Membre Relais',
  chooseDepot: 'Dépôt destination',
  chooseMember: 'Membre relais destination',
  noMember: 'Aucun membre relais disponible.',
};

interface Props {
  copy: BookCopy;
  manager: CopyManager;
  choices: PlaceChoices;
}

export function TransferForm({ copy, manager: { draft, change }, choices }: Props) {
  const { items, isLoading } = choices.relayMembers;
  const others = items.filter(({ id }) => String(id) !== String(copy.current_holder_id));
  return (
    <>
      <PlaceFields
        texts={PLACE_TEXTS}
        place={draft.destination}
        onChange={(destination) => change({ destination })}
        depots={choices.depots}
        members={{ items: others, isLoading }}
      />
      {copy.active_borrow_id ? (
        <InfoBanner variant="warning" message="L'emprunt actif sera clôturé automatiquement." />
      ) : null}
    </>
  );
}

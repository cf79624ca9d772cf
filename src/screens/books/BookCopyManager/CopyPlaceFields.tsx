import type { LocationType } from '../../../api/books';
import { copies, type HolderCandidate } from '../../../api/copies';
import { places, type Depot } from '../../../api/places';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { useRecord } from '../../../hooks/useRecord';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import type { Place } from './copyDraft';

interface Location {
  type: LocationType;
  label: string;
  icon: IconName;
}

export const LOCATIONS: Location[] = [
  { type: 'unknown', label: 'Siège Tezi Varandel', icon: 'mci:domain' },
  { type: 'depot', label: 'Point relais', icon: 'map-pin' },
  { type: 'member', label: 'Membre', icon: 'user' },
];

const MOST_MEMBERS = 20;

interface Props {
  texts: {
    title: string;
    member: string;
    chooseDepot: string;
    chooseMember: string;
    noMember: string;
  };
  place: Place;
  onChange: (place: Place) => void;
  depots?: Depot[];
  members: { items?: HolderCandidate[]; isLoading: boolean };
}

export function CopyPlaceFields({ texts, place, onChange, depots, members }: Props) {
  return (
    <>
      <ChipGroup
        title={texts.title}
        options={LOCATIONS.map(({ type, label, icon }) => ({
          key: type,
          label: type === 'member' ? texts.member : label,
          icon,
        }))}
        chosen={place.type}
        onPress={(type) => onChange({ ...place, type })}
      />
      {place.type === 'depot' && (
        <ChipGroup
          title={texts.chooseDepot}
          empty={depots?.length === 0 && 'Aucun dépôt actif.'}
          options={(depots ?? []).map(({ id, name }) => ({ key: String(id), label: name }))}
          chosen={place.depotId}
          onPress={(depotId) => onChange({ ...place, depotId })}
        />
      )}
      {place.type === 'member' && (
        <ChipGroup
          title={texts.chooseMember}
          empty={members.items?.length === 0 && texts.noMember}
          options={(members.items ?? [])
            .slice(0, MOST_MEMBERS)
            .map(({ id, name }) => ({ key: String(id), label: name }))}
          chosen={place.holderId}
          onPress={(holderId) => onChange({ ...place, holderId })}
        >
          {members.isLoading && <Spinner />}
        </ChipGroup>
      )}
    </>
  );
}

interface Needs {
  depots: boolean;
  members: boolean;
  relayMembers: boolean;
}

export function usePlaceChoices(needs: Needs) {
  const depots = useRecord(['open depots'], () => places.openDepots(), {
    enabled: needs.depots,
    freshFor: 0,
  });
  const members = useRecord(['holders'], () => copies.holders({}), { enabled: needs.members });
  const relayMembers = useRecord(['relayHolders'], () => copies.holders({ relayOnly: 1 }), {
    enabled: needs.relayMembers,
  });
  return {
    depots: depots.data,
    members: { items: members.data, isLoading: members.isLoading },
    relayMembers: { items: relayMembers.data, isLoading: relayMembers.isLoading },
  };
}

export type PlaceChoices = ReturnType<typeof usePlaceChoices>;

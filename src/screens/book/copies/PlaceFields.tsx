import { ActivityIndicator } from 'react-native';

import type { HolderCandidate } from '../../../api/copies';
import type { Depot } from '../../../api/places';
import { Chip } from '../../../components/inputs/Chip';
import { Colors } from '../../../theme/tokens';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import type { Place } from './copyDraft';
import { LOCATIONS } from './locations';

/** More would be a wall of names. */
const SHOWN_MEMBERS = 20;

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
  depots: Depot[];
  members: { items: HolderCandidate[]; isLoading: boolean };
}

/** Where a copy is, or where it goes. */
export function PlaceFields({ texts, place, onChange, depots, members }: Props) {
  return (
    <>
      <ChipGroup title={texts.title}>
        {LOCATIONS.map(({ type, label, icon }) => (
          <Chip
            key={type}
            icon={icon}
            label={type === 'member' ? texts.member : label}
            active={type === place.type}
            onPress={() => onChange({ ...place, type })}
          />
        ))}
      </ChipGroup>
      {place.type === 'depot' && (
        <ChipGroup title={texts.chooseDepot} empty={depots.length === 0 && 'Aucun dépôt actif.'}>
          {depots.map(({ id, name }) => (
            <Chip
              key={id}
              label={name}
              active={String(id) === place.depotId}
              onPress={() => onChange({ ...place, depotId: String(id) })}
            />
          ))}
        </ChipGroup>
      )}
      {place.type === 'member' && (
        <ChipGroup
          title={texts.chooseMember}
          empty={!members.isLoading && members.items.length === 0 && texts.noMember}
        >
          {members.isLoading ? (
            <ActivityIndicator size="small" color={Colors.gold} />
          ) : (
            members.items.slice(0, SHOWN_MEMBERS).map(({ id, name }) => (
              <Chip
                key={id}
                label={name}
                active={String(id) === place.holderId}
                onPress={() => onChange({ ...place, holderId: String(id) })}
              />
            ))
          )}
        </ChipGroup>
      )}
    </>
  );
}

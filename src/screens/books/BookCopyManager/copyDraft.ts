import type { BookCopy, Condition, LocationType, WithdrawalStatus } from '../../../api/books';
import type { CopyChanges, CopyTransfer } from '../../../api/copies';

export interface Place {
  type: LocationType;
  holderId: string;
  depotId: string;
}

/** The entries of all three forms. */
export interface CopyDraft {
  condition: Condition;
  notes: string;
  place: Place;
  destination: Place;
  status: WithdrawalStatus;
  reason: string;
}

const idText = (id?: number | null) => String(id ?? '');

export const draftOf = (copy: BookCopy): CopyDraft => ({
  condition: copy.condition_state || 'Bon état',
  notes: copy.condition_notes ?? '',
  place: {
    type: copy.current_location_type || 'unknown',
    holderId: idText(copy.current_holder_id),
    depotId: idText(copy.current_depot_id),
  },
  destination: { type: 'depot', holderId: '', depotId: '' },
  status: 'damaged',
  reason: '',
});

const holderIn = ({ type, holderId }: Place) =>
  type === 'member' && holderId ? parseInt(holderId, 10) : undefined;
const depotIn = ({ type, depotId }: Place) =>
  type === 'depot' && depotId ? parseInt(depotId, 10) : undefined;

/** Sends the place only when it has changed, or may have been changed by a save without an answer. */
export function changesOf(
  copy: BookCopy,
  { condition, notes, place }: CopyDraft,
  isPlaceInDoubt = false,
): CopyChanges {
  const isSamePlace =
    place.type === copy.current_location_type &&
    (place.type !== 'member' || place.holderId === idText(copy.current_holder_id)) &&
    (place.type !== 'depot' || place.depotId === idText(copy.current_depot_id));
  return {
    condition_state: condition,
    condition_notes: notes,
    ...((isPlaceInDoubt || !isSamePlace) && {
      location_type: place.type,
      holder_id: holderIn(place),
      depot_id: depotIn(place),
    }),
  };
}

export const transferTo = (place: Place): CopyTransfer => ({
  to_location_type: place.type,
  to_holder_id: holderIn(place),
  to_depot_id: depotIn(place),
});

/*
 * Loads the relay directory for the signed-in member's pinned position and adds flags telling
 * whether distances were measured.
 */
import { places } from '../../../api/places';
import { useAuth } from '../../../app/AuthProvider';
import { useLoad } from '../../../hooks/useLoad';
import { pinnedPosition } from '../../../utils/pinnedPosition';

/** Every relay, with its distance from where the member pinned their position. */
export function useRelayDirectory() {
  const { user } = useAuth();
  const position = pinnedPosition(user);
  // Serialising makes the key follow the coordinates, not the object's identity.
  const { data, ...load } = useLoad(() => places.directory(position), {
    key: JSON.stringify(position),
    refusal: 'Impossible de charger les relais.',
  });
  // Relies on the answer's myPosition, which can be present without a local pin.
  const isMeasured = !!data?.myPosition;
  return {
    ...load,
    entries: data?.items ?? [],
    isMeasured,
    isPositionMissing: !load.isLoading && !position && !isMeasured,
  };
}

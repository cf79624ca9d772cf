import type { LocationType } from '../../../api/books';
import type { IconName } from '../../../components/icons/Icon';

interface Location {
  type: LocationType;
  label: string;
  icon: IconName;
}

/** Where copies are kept. */
export const LOCATIONS: Location[] = [
  { type: 'unknown', label: 'Siège Tezi Varandel', icon: 'mci:domain' },
  { type: 'depot', label: 'Point relais', icon: 'map-pin' },
  { type: 'member', label: 'Membre', icon: 'user' },
];

import type { Layers } from '../../../components/map/messages';
import type { IconName } from '../../../components/icons/Icon';

interface MapLayer {
  id: keyof Layers;
  label: string;
  icon: IconName;
  color: 'gold' | 'orange' | 'red';
}

export const MAP_LAYERS: MapLayer[] = [
  { id: 'books', label: 'Livres', icon: 'book', color: 'gold' },
  { id: 'relays', label: 'Relais', icon: 'package', color: 'orange' },
  { id: 'members', label: 'Membres', icon: 'users', color: 'red' },
];

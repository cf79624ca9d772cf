import type { IconName } from '../../../components/icons/Icon';

/** Something that the search over the member's space leads to. */
export interface SpaceSearchEntry {
  label: string;
  icon: IconName;
  tab: 'profile' | 'settings';
  action: () => void;
}

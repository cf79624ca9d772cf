import { useNavigation } from '@react-navigation/native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Spacing } from '../../theme/tokens';

/** Points that the tab bar and the quick-action button cover. */
const UNDER_TAB_BAR = 170;

export const useIsTab = () => useNavigation().getState()?.type === 'tab';

/** The padding below scrolling content. A docked footer has the bottom inset already. */
export function useRoomBelow(hasFooter: boolean): number {
  const { bottom } = useSafeAreaInsets();
  if (useIsTab()) return UNDER_TAB_BAR + bottom;
  return Spacing.lg + (hasFooter ? 0 : bottom);
}

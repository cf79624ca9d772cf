import { useNavigation } from '@react-navigation/native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Spacing } from '../../theme/tokens';

/** What the tab bar and the round button cover of a tab. */
const UNDER_TAB_BAR = 170;

/** Whether the page is one of the five tabs, with the tab bar and the round button over it. */
export const useIsTab = () => useNavigation().getState()?.type === 'tab';

/** The room below what scrolls. A docked footer keeps clear of the screen's edge itself. */
export function useRoomBelow(hasFooter: boolean): number {
  const { bottom } = useSafeAreaInsets();
  if (useIsTab()) return UNDER_TAB_BAR + bottom;
  return Spacing.lg + (hasFooter ? 0 : bottom);
}

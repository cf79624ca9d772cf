import { useNavigation, type NavigationProp } from '@react-navigation/native';

import type { RootParams } from './params';

/** The navigation of the screen that calls it, typed by the route table. */
export const useAppNavigation = () => useNavigation<NavigationProp<RootParams>>();

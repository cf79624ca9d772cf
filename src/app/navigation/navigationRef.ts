import { createNavigationContainerRef } from '@react-navigation/native';

import type { RootParams } from './params';

/** For navigating from code outside the screens; `isReady()` tells whether a page is drawn yet. */
export const navigationRef = createNavigationContainerRef<RootParams>();

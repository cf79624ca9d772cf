import { createNavigationContainerRef } from '@react-navigation/native';

import type { RootParams } from './params';

export const navigationRef = createNavigationContainerRef<RootParams>();

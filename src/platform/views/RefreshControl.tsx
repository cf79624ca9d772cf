import type { ReactNode } from 'react';
import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native';

import { Colors } from '../../theme/tokens';

export function RefreshControl(props: RefreshControlProps): ReactNode {
  return <PhoneRefreshControl tintColor={Colors.gold} colors={[Colors.gold]} {...props} />;
}

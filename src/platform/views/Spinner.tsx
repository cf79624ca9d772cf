import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { Colors } from '../../theme/tokens';

/** The waiting wheel, with a name for screen readers. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator
    size="small"
    color={Colors.gold}
    accessibilityLabel="Chargement"
    {...props}
  />
);

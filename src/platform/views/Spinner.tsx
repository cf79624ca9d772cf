import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';

import { Colors } from '../../theme/tokens';

export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator size="small" color={Colors.gold} accessibilityLabel="Chargement" {...props} />
);

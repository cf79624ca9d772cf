import { Platform, View } from 'react-native';

import { a11yText } from '../../platform/a11y';

interface Props {
  /** Also given to the field, as `labelledBy`. */
  nativeID: string;
  children: string;
}

/**
 * Names a field without a visible label for Android's screen reader. Can go once that no longer
 * reads the placeholder instead (React Native issue 55004).
 */
export const SpokenLabel = ({ nativeID, children }: Props) =>
  Platform.OS === 'android' ? (
    <View
      nativeID={nativeID}
      {...a11yText(children)}
      accessible={false}
      importantForAccessibility="no"
      // React Native leaves out views that draw nothing.
      collapsable={false}
      style={outOfTheWay}
    />
  ) : null;

const outOfTheWay = { position: 'absolute' } as const;

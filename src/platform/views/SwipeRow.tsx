import type { ReactElement } from 'react';
import Swipeable from 'react-native-gesture-handler/ReanimatedSwipeable';

export interface SwipeRowProps {
  action: (close: () => void) => ReactElement;
  children: ReactElement;
}

/** Offer `action` elsewhere too: not everybody can swipe. */
export const SwipeRow = ({ action, children }: SwipeRowProps) => (
  <Swipeable
    overshootRight={false}
    rightThreshold={0.4}
    // Do not cut off the row's shadow.
    containerStyle={{ overflow: 'visible' }}
    renderRightActions={(_progress, _moved, { close }) => action(close)}
  >
    {children}
  </Swipeable>
);

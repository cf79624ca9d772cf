import type { ReactElement } from 'react';
import Swipeable from 'react-native-gesture-handler/ReanimatedSwipeable';

export interface SwipeRowProps {
  /** What the row uncovers at its right end. */
  action: (close: () => void) => ReactElement;
  children: ReactElement;
}

/** A row that is pulled to the left. What it uncovers must be offered in another way too. */
export const SwipeRow = ({ action, children }: SwipeRowProps) => (
  <Swipeable
    overshootRight={false}
    rightThreshold={0.4}
    // The row's shadow reaches beyond it.
    containerStyle={{ overflow: 'visible' }}
    renderRightActions={(_progress, _moved, { close }) => action(close)}
  >
    {children}
  </Swipeable>
);

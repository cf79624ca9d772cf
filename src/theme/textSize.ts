import { useSyncExternalStore } from 'react';
import { Dimensions, PixelRatio } from 'react-native';

function listen(tell: () => void) {
  const changes = Dimensions.addEventListener('change', tell);
  return () => changes.remove();
}

/** As set on the phone; 1 is usual. Members may change it while a page is open. */
export const useTextSize = (): number =>
  useSyncExternalStore(listen, () => PixelRatio.getFontScale());

export const useHasLargeText = (): boolean => useTextSize() > 1.1;

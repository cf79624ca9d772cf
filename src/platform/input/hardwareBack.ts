import { BackHandler } from 'react-native';

/** For Android's back button. Return `true` to handle the press yourself. */
export function onHardwareBack(handler: () => boolean): () => void {
  const listener = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => listener.remove();
}

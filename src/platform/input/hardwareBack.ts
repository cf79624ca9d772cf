import { BackHandler } from 'react-native';

/** Hears the phone's back button first; `true` keeps the press from going further. */
export function onHardwareBack(handler: () => boolean): () => void {
  const listener = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => listener.remove();
}

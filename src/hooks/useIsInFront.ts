import { NavigationContext } from '@react-navigation/native';
import { use, useSyncExternalStore } from 'react';

/** Whether the page around the caller is visible. Always true outside the navigator. */
export function useIsInFront(): boolean {
  const page = use(NavigationContext);
  const subscribe = (onChange: () => void) => {
    const leavings = [page?.addListener('focus', onChange), page?.addListener('blur', onChange)];
    return () => leavings.forEach((leave) => leave?.());
  };
  const isInFront = () => page?.isFocused() ?? true;
  return useSyncExternalStore(subscribe, isInFront, isInFront);
}

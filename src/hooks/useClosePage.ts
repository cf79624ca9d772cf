import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Closes the page that calls it and no other, also when the member has gone on to the next one. */
export function useClosePage(): () => void {
  const navigation = useNavigation();
  return () => navigation.dispatch({ ...StackActions.pop(), target: navigation.getState()?.key });
}

/** The same in `delay` milliseconds, once there are any; not when the member has left before. */
export function useClosePageIn(delay: number | null, close: () => void): void {
  const onEnd = useEffectEvent(close);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => onEnd(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}

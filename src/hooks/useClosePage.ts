import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Unlike `goBack`, never closes another page that the member has opened meanwhile. */
export function useClosePage(): () => void {
  const navigation = useNavigation();
  return () => navigation.dispatch({ ...StackActions.pop(), target: navigation.getState()?.key });
}

/** Calls `close` after `delay` milliseconds, unless the member has closed the page before. Null: not yet. */
export function useClosePageIn(delay: number | null, close: () => void): void {
  const onEnd = useEffectEvent(close);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => onEnd(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}

import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { resetTabBar } from '../../../components/pages/tabBar';
import { loanChanges } from '../../../utils/loansMayChange';

const FRESH = 30_000;

/**
 * Loads when the member comes to the tab, or back from a sheet to its lists, unless that was done a
 * moment ago. Gives what forgets that it was.
 */
export function useFocusLoads(loadAll: () => Promise<void>, hasOverlay: boolean) {
  const isFocused = useIsFocused();
  const last = useRef({ time: 0, changes: 0 });

  const loadWhenDue = useEffectEvent(() => {
    const changes = loanChanges();
    if (Date.now() - last.current.time < FRESH && changes === last.current.changes) return;
    last.current = { time: Date.now(), changes };
    void loadAll();
  });
  useEffect(() => {
    if (isFocused) resetTabBar();
  }, [isFocused]);
  useEffect(() => {
    if (isFocused && !hasOverlay) loadWhenDue();
  }, [isFocused, hasOverlay]);

  return () => {
    last.current.time = 0;
  };
}

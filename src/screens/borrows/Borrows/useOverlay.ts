import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { Book } from '../../../api/books';
import type { Borrow } from '../../../api/borrows';
import type { Receiver } from '../shared/ReturnSheet';

/** What a sheet over the tab is about. One is open at a time. */
export interface Overlay {
  detailBook?: Book;
  actionBorrow?: Borrow;
  returnSheetBorrow?: Borrow;
  unavailableRequest?: Borrow;
  availabilityBorrow?: Borrow;
  returnModalBorrow?: Borrow;
  /** The place that was found open for that book. */
  returnPreset?: Receiver;
}

const NONE: Overlay = {};

/** The sheet that is open over the tab; it closes when the member leaves. */
export function useOverlay() {
  const isFocused = useIsFocused();
  const [wasFocused, setWasFocused] = useState(isFocused);
  const [overlay, setOverlay] = useState(NONE);
  const next = useRef<(() => void) | null>(null);
  if (wasFocused !== isFocused) {
    setWasFocused(isFocused);
    if (!isFocused) setOverlay(NONE);
  }

  return {
    ...overlay,
    hasOverlay: overlay !== NONE,
    openOverlay: setOverlay,
    closeOverlay: () => setOverlay(NONE),
    /** For a dialog or another sheet: it opens once this one has gone. */
    leaveOverlay: (then: () => void) => {
      next.current = then;
      setOverlay(NONE);
    },
    onOverlayClosed: () => {
      const then = next.current;
      next.current = null;
      then?.();
    },
  };
}

export type OverlayState = ReturnType<typeof useOverlay>;

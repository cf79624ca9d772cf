import { useRef, useState, type CSSProperties, type MouseEvent, type PointerEvent } from 'react';

import { useReduceMotion } from '../device/useReduceMotion';
import type { SwipeRowProps } from './SwipeRow';

const LONGEST_TAP_MOVE = 10;

/** Without the gesture library, which would more than double what the first page loads. */
export function SwipeRow({ action, children }: SwipeRowProps) {
  const reduceMotion = useReduceMotion();
  const uncovered = useRef<HTMLDivElement>(null);
  const swipe = useRef({ startX: 0, startOffset: 0, isOn: false });
  const [isSwiping, setSwiping] = useState(false);
  const [offset, setOffset] = useState(0);
  const widest = () => uncovered.current?.offsetWidth ?? 0;

  const touch = ({ clientX }: PointerEvent) => {
    swipe.current = { startX: clientX, startOffset: offset, isOn: false };
  };
  const move = ({ clientX, buttons, pointerId, currentTarget }: PointerEvent) => {
    const { startX, startOffset, isOn } = swipe.current;
    if (buttons !== 1 || (!isOn && Math.abs(clientX - startX) < LONGEST_TAP_MOVE)) return;
    if (!isOn) {
      swipe.current.isOn = true;
      setSwiping(true);
      currentTarget.setPointerCapture(pointerId);
    }
    setOffset(Math.min(0, Math.max(-widest(), startOffset + clientX - startX)));
  };
  const release = ({ clientX }: PointerEvent) => {
    if (!swipe.current.isOn) return;
    setSwiping(false);
    setOffset(clientX < swipe.current.startX ? -widest() : 0);
  };
  // Releasing the mouse after a swipe would also click the row.
  const ignorePress = (event: MouseEvent) => {
    if (!swipe.current.isOn && offset === 0) return;
    event.stopPropagation();
    event.preventDefault();
    if (!swipe.current.isOn) setOffset(0);
    swipe.current.isOn = false;
  };

  return (
    <div
      style={styles.row}
      onPointerDown={touch}
      onPointerMove={move}
      onPointerUp={release}
      onPointerCancel={release}
    >
      {(isSwiping || offset < 0) && (
        <div ref={uncovered} style={styles.uncovered}>
          {action(() => setOffset(0))}
        </div>
      )}
      <div
        onClickCapture={ignorePress}
        style={{
          transform: offset < 0 ? `translateX(${offset}px)` : undefined,
          transition: isSwiping || reduceMotion ? undefined : 'transform 0.2s',
          position: 'relative',
        }}
      >
        {children}
      </div>
    </div>
  );
}

const styles = {
  row: { position: 'relative', touchAction: 'pan-y', userSelect: 'none' },
  uncovered: { position: 'absolute', top: 0, right: 0, bottom: 0, display: 'flex' },
} satisfies Record<string, CSSProperties>;

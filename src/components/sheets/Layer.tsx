import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';

import { useIsInFront } from '../../hooks/useIsInFront';
import { SheetEntries, createSheetEntries } from '../../hooks/useSheetEntries';
import { KeyboardRoom } from '../../platform/views/KeyboardRoom';
import { OutsideList } from '../../platform/views/OutsideList';
import { TeziAlertLayer } from '../feedback/TeziAlertLayer';
import { Window, type WindowProps } from './Window';

export interface LayerProps extends Pick<WindowProps, 'label' | 'animation' | 'opaque'> {
  visible: boolean;
  /** Set `visible` to false here. Also called when the layer would open behind another page. */
  onClose?: () => void;
  /**
   * The layer has gone. Open the next dialog, sheet or page here: iOS opens nothing over a layer
   * that is still leaving, and does not try again.
   */
  onClosed?: () => void;
  /** Otherwise the layer is there again, as it was, when the member returns to the page. */
  closesWithPage?: boolean;
  /** Set while sending: the member cannot close the layer. */
  locked?: boolean;
  children: ReactNode;
}

/**
 * Everything that lies over a page stands on this: sheets, dialogs, full-screen forms. Keep it in
 * the page and change `visible`: it is mounted only while open, and so lies above what was open
 * before. It shows only while its page is in front, and the browser's Back closes it before the
 * page.
 */
export function Layer({
  visible,
  onClose,
  onClosed,
  closesWithPage = false,
  locked = false,
  children,
  ...window
}: LayerProps) {
  const isInFront = useIsInFront();
  const isOpen = visible && isInFront;
  const [isMounted, setMounted] = useState(isOpen);
  if (isOpen && !isMounted) setMounted(true);
  const [entries, setEntries] = useState(() => (isOpen ? createSheetEntries() : null));
  if (isOpen && !entries) setEntries(createSheetEntries());
  if (!visible && !isMounted && entries) setEntries(null);
  // A layer that opens while another page is in front comes too late.
  const isUnwanted = visible && !isInFront && (closesWithPage || !entries);

  const leave = () => {
    if (!locked) onClose?.();
  };
  const onUnwanted = useEffectEvent(() => onClose?.());
  const onGone = useEffectEvent(() => onClosed?.());

  useEffect(() => {
    if (isUnwanted) onUnwanted();
  }, [isUnwanted]);
  const lastEntries = useRef(entries);
  useEffect(() => {
    if (lastEntries.current && !entries) onGone();
    lastEntries.current = entries;
    return () => entries?.close();
  }, [entries]);

  if (!isMounted) return null;
  return (
    <Window {...window} isOpen={isOpen} onBack={leave} onGone={() => setMounted(false)}>
      <SheetEntries value={entries}>
        <KeyboardRoom isWindow>
          <OutsideList>{children}</OutsideList>
        </KeyboardRoom>
      </SheetEntries>
      <TeziAlertLayer />
    </Window>
  );
}

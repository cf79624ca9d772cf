import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { Modal, Platform } from 'react-native';

import { useIsInFront } from '../../hooks/useIsInFront';
import { SheetEntries, createSheetEntries } from '../../hooks/useSheetEntries';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { KeyboardRoom } from '../../platform/views/KeyboardRoom';
import { OutsideList } from '../../platform/views/OutsideList';
import { TeziAlertLayer } from '../feedback/TeziAlertLayer';
import { ToastLayer } from '../feedback/ToastLayer';
import { useOverPage } from './useOverPage';

export interface LayerProps {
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
  /** For screen readers. */
  label?: string;
  animation?: 'none' | 'fade' | 'slide';
  opaque?: boolean;
  children: ReactNode;
}

// Android removes a Modal at once and does not report it. An iPhone reports it, except for a
// Modal that was closed before it had appeared.
const LONGEST_LEAVE_MS = Platform.OS === 'android' ? 0 : 1000;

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
  label,
  animation = 'none',
  opaque = false,
  children,
}: LayerProps) {
  const reduceMotion = useReduceMotion();
  const isInFront = useIsInFront();
  const isOpen = visible && isInFront;
  const [isMounted, setMounted] = useState(isOpen);
  if (isOpen && !isMounted) setMounted(true);
  const isLeaving = isMounted && !isOpen;
  const [entries, setEntries] = useState(() => (isOpen ? createSheetEntries() : null));
  if (isOpen && !entries) setEntries(createSheetEntries());
  if (!visible && !isMounted && entries) setEntries(null);
  // A layer that opens while another page is in front comes too late.
  const isUnwanted = visible && !isInFront && (closesWithPage || !entries);

  const leave = () => {
    if (!locked) onClose?.();
  };
  const finish = () => {
    if (isLeaving) setMounted(false);
  };
  const onUnwanted = useEffectEvent(() => onClose?.());
  const onGone = useEffectEvent(() => onClosed?.());
  const onLongestLeave = useEffectEvent(finish);

  useOverPage({ isOpen, isLeaving, onBack: leave });
  useEffect(() => {
    if (isUnwanted) onUnwanted();
  }, [isUnwanted]);
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => onLongestLeave(), LONGEST_LEAVE_MS);
    return () => clearTimeout(timer);
  }, [isLeaving]);
  const lastEntries = useRef(entries);
  useEffect(() => {
    if (lastEntries.current && !entries) onGone();
    lastEntries.current = entries;
    return () => entries?.close();
  }, [entries]);

  if (!isMounted) return null;
  return (
    <Modal
      transparent={!opaque}
      animationType={reduceMotion ? 'none' : animation}
      statusBarTranslucent
      navigationBarTranslucent
      visible={isOpen}
      onRequestClose={leave}
      onDismiss={finish}
      aria-label={label}
    >
      <SheetEntries value={entries}>
        <KeyboardRoom>
          <OutsideList>{children}</OutsideList>
        </KeyboardRoom>
      </SheetEntries>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

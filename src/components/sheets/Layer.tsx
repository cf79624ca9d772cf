import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { Modal, Platform } from 'react-native';

import { useIsInFront } from '../../hooks/useIsInFront';
import { SheetEntries, createSheetEntries } from '../../hooks/useSheetEntries';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { OutsideList } from '../../platform/views/OutsideList';
import { TeziAlertLayer } from '../feedback/TeziAlertLayer';
import { ToastLayer } from '../feedback/ToastLayer';
import { useOverPage } from './useOverPage';

export interface LayerProps {
  visible: boolean;
  /** The member leaves by the back button. */
  onClose?: () => void;
  /**
   * The layer has gone. iOS opens nothing over one that is leaving, and does not try again: a
   * dialog, a sheet or a page that follows starts here.
   */
  onClosed?: () => void;
  /** Leaving the page closes the layer. Otherwise it is there again, as it was, when the member comes back. */
  closesWithPage?: boolean;
  /** While something is being sent: the back button does nothing. */
  locked?: boolean;
  /** What screen readers call it. */
  label?: string;
  animation?: 'none' | 'fade' | 'slide';
  /** Hides the page behind: a form as large as the window. */
  opaque?: boolean;
  children: ReactNode;
}

// Android takes the layer away at once and does not say so. An iPhone says so, but not of a layer
// that was closed before it had come.
const LONGEST_LEAVE = Platform.OS === 'android' ? 0 : 1000;

/**
 * Whatever lies over a page stands on this: sheets, dialogs, full-screen forms. Keep it in the page
 * and turn `visible`; it is mounted while it is open, so it always comes above what is open already.
 * It shows only while its page is in front, and the browser's Back closes it before the page.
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
  // What opens behind another page comes too late.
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
    const timer = setTimeout(() => onLongestLeave(), LONGEST_LEAVE);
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
        <OutsideList>{children}</OutsideList>
      </SheetEntries>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

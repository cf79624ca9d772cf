import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Modal, Platform } from 'react-native';

import { TeziAlertLayer } from '../../feedback/TeziAlertLayer';
import { ToastLayer } from '../../feedback/ToastLayer';
import { useIsInFront } from '../../hooks/useIsInFront';
import { useReduceMotion } from '../../hooks/useReduceMotion';
import { OutsideList } from '../../platform/OutsideList';
import { useOverPage } from './useOverPage';

export interface LayerProps {
  visible: boolean;
  /** The member leaves by the back button, or the page beneath is no longer in front. */
  onClose?: () => void;
  /**
   * The layer has gone. iOS opens nothing over one that is leaving, and does not try again: a
   * dialog, a sheet or a page that follows starts here.
   */
  onClosed?: () => void;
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
 * It closes with its page, and by the browser's Back before the page does.
 */
export function Layer({
  visible,
  onClose,
  onClosed,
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

  const leave = () => {
    if (!locked) onClose?.();
  };
  const finish = () => {
    if (!isLeaving) return;
    setMounted(false);
    onClosed?.();
  };
  const onPageLeft = useEffectEvent(() => onClose?.());
  const onLongestLeave = useEffectEvent(finish);

  useOverPage({ isOpen, isLeaving, onBack: leave });
  useEffect(() => {
    if (visible && !isInFront) onPageLeft();
  }, [visible, isInFront]);
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => onLongestLeave(), LONGEST_LEAVE);
    return () => clearTimeout(timer);
  }, [isLeaving]);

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
      <OutsideList>{children}</OutsideList>
      <ToastLayer />
      <TeziAlertLayer />
    </Modal>
  );
}

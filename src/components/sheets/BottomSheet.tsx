import { useEffect, useEffectEvent, useState } from 'react';
import { Modal, Platform, Pressable } from 'react-native';

import { ToastLayer } from '../../feedback/ToastLayer';
import { useReduceMotion } from '../../hooks/useReduceMotion';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { SheetPanel, type SheetPanelProps } from './SheetPanel';

interface Props extends Omit<SheetPanelProps, 'slides' | 'onDismiss'> {
  visible: boolean;
  /** The member dismisses the sheet: it closes when `visible` turns false. */
  onClose?: () => void;
  dismissable?: boolean;
  /**
   * The sheet has gone. iOS opens nothing over a sheet that is leaving, and does not try again: a
   * dialog or another sheet that follows this one starts here.
   */
  onClosed?: () => void;
  /** The colour over the page behind. */
  dimColor?: string;
}

// Android takes the layer away at once and does not say so.
const LONGEST_LEAVE = Platform.OS === 'android' ? 0 : 1000;

/**
 * Keep it in the page and turn `visible`: its layer exists while it is open, so it always comes
 * above what is open already. A long body scrolls by itself, above a `footer` that stays.
 */
export function BottomSheet({
  visible,
  onClose,
  dismissable = true,
  onClosed,
  dimColor,
  locked = false,
  ...panel
}: Props) {
  const reduceMotion = useReduceMotion();
  const [layer, setLayer] = useState<'none' | 'inPlace' | 'sliding'>(visible ? 'inPlace' : 'none');
  if (visible && layer === 'none') setLayer('sliding');
  const isLeaving = !visible && layer !== 'none';

  const finish = () => {
    if (!isLeaving) return;
    setLayer('none');
    onClosed?.();
  };
  const onLongestLeave = useEffectEvent(finish);
  useEffect(() => {
    if (!isLeaving) return;
    const timer = setTimeout(() => onLongestLeave(), LONGEST_LEAVE);
    return () => clearTimeout(timer);
  }, [isLeaving]);

  if (layer === 'none') return null;
  const dismiss = () => {
    if (dismissable && !locked) onClose?.();
  };
  return (
    <Modal
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      visible={visible}
      onRequestClose={dismiss}
      onDismiss={finish}
      aria-label={panel.title}
    >
      <SheetPanel
        {...panel}
        locked={locked}
        slides={layer === 'sliding' && !reduceMotion}
        onDismiss={dismiss}
      />
      {/* Behind the sheet, but after it for the keyboard and for screen readers. */}
      <Pressable
        accessibilityRole="alert"
        accessibilityLabel={panel.closeLabel ?? 'Fermer la fenêtre'}
        tabIndex={-1}
        onPress={dismiss}
        style={[styles.dim, dimColor ? { backgroundColor: dimColor } : null]}
      />
      <ToastLayer />
    </Modal>
  );
}

const styles = themedStyles(() => ({
  dim: { position: 'absolute', inset: 0, zIndex: -1, backgroundColor: Colors.bgOverlay },
}));

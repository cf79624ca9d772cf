import { NavigationContext, type EventArg, type NavigationAction } from '@react-navigation/native';
import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { useIsInFront } from '../../hooks/useIsInFront';
import { SheetEntries, createSheetEntries } from '../../hooks/useSheetEntries';
import { askToLeave } from '../../hooks/useUnsavedChanges';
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
  /** The page keeps what was typed for the next opening: closing loses nothing. */
  keepsText?: boolean;
  /** A record's fields were changed: Back and the cross ask first. */
  isEdited?: boolean;
  children: ReactNode;
}

const LeaveLayer = createContext<() => void>(() => {});

/**
 * Closes the layer around the caller as Back does. Back and a tap beside the layer may be a slip of the finger, so
 * they ask before a text of several lines is lost. "Annuler" is meant, and calls `onClose`; so does the cross, but
 * over changed fields of a record it asks, too.
 */
export const useLeaveLayer = () => use(LeaveLayer);

type Leaving = EventArg<'beforeRemove', true, { action: NavigationAction }>;

/** A push or a link that leads to a tab closes the page, and what was typed over it. */
function usePageClosing(isOpen: boolean, hasNewText: () => boolean) {
  const page = use(NavigationContext);
  const onClosing = useEffectEvent((event: Leaving) => {
    const { action } = event.data;
    // A page that closes after saving goes back.
    if (action.type !== 'NAVIGATE' || !hasNewText()) return;
    event.preventDefault();
    askToLeave(() => page?.dispatch(action), page);
  });
  useEffect(
    () => (isOpen ? page?.addListener('beforeRemove', (event) => onClosing(event)) : undefined),
    [isOpen, page],
  );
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
  keepsText = false,
  isEdited = false,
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

  const hasNewText = () => isEdited || !!entries?.hasNewText();
  const leave = () => {
    if (locked) return;
    if (hasNewText() && !keepsText) askToLeave(() => onClose?.());
    else onClose?.();
  };
  // While sending, leaving loses nothing.
  usePageClosing(visible && !locked && !keepsText, hasNewText);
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
          <OutsideList>
            <LeaveLayer value={leave}>{children}</LeaveLayer>
          </OutsideList>
        </KeyboardRoom>
      </SheetEntries>
      <TeziAlertLayer />
    </Window>
  );
}

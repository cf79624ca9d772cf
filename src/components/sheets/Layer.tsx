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
  /** Closes the layer when another page comes in front. Otherwise it is there again on return, as it was. */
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
 * For Back and a tap beside the layer. Both may be a slip of the finger, so the member is asked before a text of
 * several lines, or a change to a record, is lost. "Annuler" calls `onClose`, without a question. So does the cross,
 * unless a record was changed.
 */
export const useLeaveLayer = () => use(LeaveLayer);

type Leaving = EventArg<'beforeRemove', true, { action: NavigationAction }>;

/** A notification or link that leads to a tab closes the page. Asks first when a text typed over it would be lost. */
function usePageClosing(isOpen: boolean, hasNewText: () => boolean) {
  const page = use(NavigationContext);
  const onClosing = useEffectEvent((event: Leaving) => {
    const { action } = event.data;
    // No question when a page closes itself after saving: that is a 'GO_BACK'.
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

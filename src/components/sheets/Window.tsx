import {
  createContext,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useState,
  type ReactNode,
} from 'react';
import { Modal, Platform } from 'react-native';

import { useSystemWindow } from '../../platform/device/systemWindow';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { ToastLayer } from '../feedback/ToastLayer';
import { useOverPage } from './useOverPage';

export interface WindowProps {
  isOpen: boolean;
  onBack: () => void;
  onGone?: () => void;
  /** For screen readers. */
  label?: string;
  animation?: 'none' | 'fade' | 'slide';
  opaque?: boolean;
  children: ReactNode;
}

interface OuterWindow {
  isWanted: boolean;
  addInner: () => () => void;
}

const Outer = createContext<OuterWindow | null>(null);

/** An inner window must be gone before the outer one closes. Without a pause, phones would draw both steps as one. */
const DRAWN_MS = 100;

// Android removes a Modal at once and does not report it. An iPhone reports it, except for a
// Modal that was closed before it had appeared.
const LONGEST_LEAVE_MS = Platform.OS === 'android' ? 0 : 1000;

/**
 * Takes the place of React Native's Modal, which freezes iPhones. A Modal that closes beneath another
 * window stays, empty, over the whole app, and one that opens while the gallery is open never appears.
 * A Window waits for the phone's own windows, and closes the windows inside it first. It can go once
 * real iPhones pass both cases of e2e/phone/windows.test.ts with Modal.
 */
export function Window({
  isOpen,
  onBack,
  onGone,
  label,
  animation = 'none',
  opaque = false,
  children,
}: WindowProps) {
  const reduceMotion = useReduceMotion();
  const outer = use(Outer);
  const isWanted = isOpen && outer?.isWanted !== false;
  const isCovered = useSystemWindow();
  const [innerWindows, setInnerWindows] = useState(0);
  const [stage, setStage] = useState<'closed' | 'open' | 'leaving'>('closed');
  if (stage !== 'open' && isWanted && !isCovered) setStage('open');
  if (stage === 'open' && !isWanted && !isCovered && innerWindows === 0) setStage('leaving');
  const isThere = stage !== 'closed';

  useOverPage({ isOpen: isWanted, isLeaving: isThere, onBack });

  const addInner = outer?.addInner;
  useLayoutEffect(() => (isThere ? addInner?.() : undefined), [isThere, addInner]);

  const finish = () => {
    if (stage === 'leaving') setStage('closed');
  };
  const onLongestLeave = useEffectEvent(finish);
  useEffect(() => {
    if (stage !== 'leaving') return;
    const timer = setTimeout(() => onLongestLeave(), LONGEST_LEAVE_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  const isGone = !isThere && !isOpen;
  const tellGone = useEffectEvent(() => onGone?.());
  useEffect(() => {
    if (isGone) tellGone();
  }, [isGone]);

  const [inside] = useState(() => ({
    addInner: () => {
      setInnerWindows((count) => count + 1);
      return () => void setTimeout(() => setInnerWindows((count) => count - 1), DRAWN_MS);
    },
  }));
  return (
    <Modal
      transparent={!opaque}
      // An inner window must be gone before the outer one closes: it does not fade or slide out.
      animationType={reduceMotion || outer ? 'none' : animation}
      statusBarTranslucent
      navigationBarTranslucent
      visible={stage === 'open'}
      onRequestClose={onBack}
      onDismiss={finish}
      aria-label={label}
    >
      <Outer value={{ ...inside, isWanted }}>{children}</Outer>
      <ToastLayer />
    </Modal>
  );
}

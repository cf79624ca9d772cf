import {
  Alert,
  Platform,
  type AlertButton,
  type AlertOptions as SystemOptions,
} from 'react-native';

import { pageInFront } from './pageInFront';

export interface AlertOptions extends SystemOptions {
  /** For questions of the app itself, such as updates: they stay valid when the page behind them changes. */
  isAppWide?: boolean;
}

/** The question that was asked last, until it is answered. `since` is a `performance.now()`. */
let latest: { question: string; since: number; buttons: AlertButton[] } | null = null;

/** Android never shows a dialog that opens while the app goes to the background: after this time we ask again. */
const LONGEST_OPENING_MS = 3000;

/**
 * A busy phone shows a dialog late, and a double tap would open it twice: a second call only replaces the buttons.
 * React Native cannot close a dialog, so an answer does nothing once its page has gone.
 */
function askOnce(
  title: string,
  message: string | undefined,
  buttons: AlertButton[],
  options?: SystemOptions,
) {
  const page = pageInFront();
  const question = [page, title, message].join();
  const since = performance.now();
  if (latest?.question === question && since - latest.since < LONGEST_OPENING_MS) {
    latest.buttons = buttons;
    return;
  }
  const own = { question, since, buttons };
  latest = own;
  const forget = () => {
    if (latest === own) latest = null;
  };
  const answers = buttons.map((button, index) => ({
    ...button,
    onPress: () => {
      forget();
      if (pageInFront() === page) own.buttons[index]?.onPress?.();
    },
  }));
  const onDismiss = () => {
    forget();
    options?.onDismiss?.();
  };
  Alert.alert(title, message, answers, { ...options, onDismiss });
}

export function alert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  // Android shows three buttons at most. We drop "Cancel": a tap outside the dialog does the same.
  const isCrowded =
    Platform.OS === 'android' && !!options?.cancelable && (buttons?.length ?? 0) > 3;
  const shown = isCrowded ? buttons?.filter(({ style }) => style !== 'cancel') : buttons;
  const isChoice = shown && shown.length > 1 && !options?.isAppWide;
  if (isChoice) askOnce(title, message, shown, options);
  else Alert.alert(title, message, shown, options);
}

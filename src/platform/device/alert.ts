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

/**
 * React Native cannot close this dialog. If its page is gone by the time the member answers, nothing happens.
 */
function onlyOverOwnPage(buttons: AlertButton[]): AlertButton[] {
  const page = pageInFront();
  return buttons.map(({ onPress, ...button }) => ({
    ...button,
    onPress: () => {
      if (pageInFront() === page) onPress?.();
    },
  }));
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
  Alert.alert(title, message, isChoice ? onlyOverOwnPage(shown) : shown, options);
}

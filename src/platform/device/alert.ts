import {
  Alert,
  Platform,
  type AlertButton,
  type AlertOptions as SystemOptions,
} from 'react-native';

import { pageInFront } from './pageInFront';

export interface AlertOptions extends SystemOptions {
  /** The app asks, not the page in front: the question holds on every page. */
  isAppWide?: boolean;
}

/** Code cannot close the dialog when its page is left: a choice made over another page does nothing. */
function onlyOverOwnPage(buttons: AlertButton[]): AlertButton[] {
  const page = pageInFront();
  return buttons.map(({ onPress, ...button }) => ({
    ...button,
    onPress: () => {
      if (pageInFront() === page) onPress?.();
    },
  }));
}

/** The phone's own alert dialog. */
export function alert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  // Android has room for three: where a tap outside cancels too, the button for it is left out.
  const isCrowded = Platform.OS === 'android' && !!options?.cancelable && (buttons?.length ?? 0) > 3;
  const shown = isCrowded ? buttons?.filter(({ style }) => style !== 'cancel') : buttons;
  // A single button is no choice: it only says what happens next.
  const isChoice = shown && shown.length > 1 && !options?.isAppWide;
  Alert.alert(title, message, isChoice ? onlyOverOwnPage(shown) : shown, options);
}

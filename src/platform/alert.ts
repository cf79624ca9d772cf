import { Alert, Platform, type AlertButton, type AlertOptions } from 'react-native';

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
  Alert.alert(title, message, shown, options);
}

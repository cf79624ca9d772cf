import { Alert, type AlertButton, type AlertOptions } from 'react-native';

/** The phone's own alert dialog. */
export function alert(
  title: string,
  message?: string,
  buttons?: AlertButton[],
  options?: AlertOptions,
): void {
  Alert.alert(title, message, buttons, options);
}

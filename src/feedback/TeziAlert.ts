import { alert } from '../platform/device/alert';
import { onPageLeft } from '../platform/device/pageInFront';
import type { IconName } from '../theme/iconName';

export interface TeziAlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => unknown;
}

export interface TeziAlertDescription {
  title?: string | null;
  message?: string | null;
  /** Without any, only the system's back action closes the dialog, and iOS has none. */
  buttons?: TeziAlertButton[];
  icon?: IconName;
}

type Show = (description: TeziAlertDescription | null) => void;

let boundShow: Show | null = null;
let stopWatching = () => {};

/** Called by the provider, for as long as it is mounted. */
export function bindTeziAlert(showDialog: Show): () => void {
  boundShow = showDialog;
  return () => {
    if (boundShow === showDialog) boundShow = null;
  };
}

function show(description: TeziAlertDescription): void;
function show(title: string, message?: string | null, buttons?: TeziAlertButton[]): void;
function show(
  first: string | TeziAlertDescription,
  message?: string | null,
  buttons: TeziAlertButton[] = [{ text: 'OK' }],
): void {
  const description = typeof first === 'string' ? { title: first, message, buttons } : first;
  if (boundShow) {
    boundShow(description);
    stopWatching();
    // Over another page, its question would be answered for the wrong one.
    stopWatching = onPageLeft(() => boundShow?.(null));
    return;
  }
  console.warn('[TeziAlert] The provider is not mounted: the system shows the alert.');
  alert(description.title ?? '', description.message ?? undefined, description.buttons);
}

/** The app's own dialog, for any code, inside a component or not. It goes with the page in front. */
export const TeziAlert = { show };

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
    // On another page, the member would answer the question for the wrong record.
    stopWatching = onPageLeft(() => boundShow?.(null));
    return;
  }
  console.warn('[TeziAlert] The provider is not mounted: the system shows the alert.');
  alert(description.title ?? '', description.message ?? undefined, description.buttons);
}

/** The app's own dialog, also outside components. It closes when its page is left. Questions go through `ask`. */
export const TeziAlert = { show };

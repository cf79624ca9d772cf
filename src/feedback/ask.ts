import { alert, type AlertOptions } from '../platform/device/alert';
import { TeziAlert, type TeziAlertDescription } from './TeziAlert';

interface Question extends Pick<TeziAlertDescription, 'icon'>, AlertOptions {
  yes: string;
  onYes: () => unknown;
  no?: string;
  isDestructive?: boolean;
  /** "phone" shows the system's own dialog. */
  by?: 'app' | 'phone';
}

/**
 * Asks before something is done.
 *
 *     ask('Supprimer ce message ?', '', { yes: 'Supprimer', onYes: remove, isDestructive: true });
 */
export function ask(
  title: string,
  message: string,
  { yes, onYes, no = 'Annuler', isDestructive = false, by = 'app', icon, ...options }: Question,
): void {
  const buttons = [
    { text: no, style: 'cancel' as const },
    {
      text: yes,
      style: isDestructive ? ('destructive' as const) : undefined,
      onPress: () => void onYes(),
    },
  ];
  if (by === 'phone') alert(title, message, buttons, options);
  else TeziAlert.show({ title, message, icon, buttons });
}

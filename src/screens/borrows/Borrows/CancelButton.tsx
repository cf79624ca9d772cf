import type { ViewStyle } from 'react-native';

import { ActionButton } from '../../../components/buttons/ActionButton';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useLanguage } from '../../../i18n/LanguageProvider';

interface Props {
  label: string;
  spoken: string;
  /** Of what the button cancels. */
  uuid: string;
  /** Of what is being cancelled: one thing at a time. */
  cancellingUuid: string | null;
  onPress: () => void;
  style?: ViewStyle;
}

/** Takes back a request or a place in a queue; not without a connection. */
export function CancelButton({ label, spoken, uuid, cancellingUuid, onPress, style }: Props) {
  const { t } = useLanguage();
  const { isOffline } = useOfflineDisabled();
  const isCancelling = cancellingUuid === uuid;
  const shown = isCancelling ? '…' : label;
  const said = isCancelling ? 'Annulation en cours…' : spoken;
  return (
    <ActionButton
      look="danger"
      icon="x"
      label={isOffline ? t('borrows.offline') : shown}
      accessibilityLabel={isOffline ? `${said} (indisponible hors connexion)` : said}
      disabled={isOffline || !!cancellingUuid}
      onPress={onPress}
      style={style}
    />
  );
}

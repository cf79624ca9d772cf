import type { ViewStyle } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useLanguage } from '../../../i18n/LanguageProvider';
import type { Sending } from './AwaitedBooks';

interface Props {
  label: string;
  spoken: string;
  cancelling: Sending;
  onPress: () => void;
  style?: ViewStyle;
}

export function CancelButton({ label, spoken, cancelling, onPress, style }: Props) {
  const { t } = useLanguage();
  const { isOffline } = useOfflineDisabled();
  const isCancelling = cancelling === 'this';
  const shown = isCancelling ? '…' : label;
  const said = isCancelling ? 'Annulation en cours…' : spoken;
  return (
    <Button
      size="card"
      look="dangerOutline"
      icon="x"
      label={isOffline ? t('borrows.offline') : shown}
      accessibilityLabel={isOffline ? `${said} (indisponible hors connexion)` : said}
      disabled={isOffline || !!cancelling}
      onPress={onPress}
      style={style}
    />
  );
}

import type { ViewStyle } from 'react-native';

import { Button } from '../../../components/buttons/Button';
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
  const isCancelling = cancelling === 'this';
  return (
    <Button
      needsNetwork
      size="card"
      look="dangerOutline"
      icon="x"
      label={isCancelling ? '…' : label}
      offlineLabel={t('borrows.offline')}
      accessibilityLabel={isCancelling ? 'Annulation en cours…' : spoken}
      disabled={!!cancelling}
      onPress={onPress}
      style={style}
    />
  );
}

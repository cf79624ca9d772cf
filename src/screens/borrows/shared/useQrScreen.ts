import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { loansMayChange } from '../../../utils/loansMayChange';

/** Leads to the screen where codes are shown and scanned. */
export function useQrScreen() {
  const navigation = useAppNavigation();
  return (params: NonNullable<MainStackParams['QRScan']>) => {
    loansMayChange();
    navigation.navigate('QRScan', params);
  };
}

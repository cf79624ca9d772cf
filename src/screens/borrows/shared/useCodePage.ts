import { useNavigation } from '@react-navigation/native';

import type { ApiResponse } from '../../../api/client/api';
import type { MainStackParams } from '../../../app/navigation/params';
import { useStillHere } from '../../../hooks/useStillHere';

/**
 * Opens the page where codes are shown and scanned. False when the member has moved on meanwhile: a
 * late code must not cover another page.
 */
export function useCodePage(record?: string | null) {
  const navigation = useNavigation();
  const isStillHere = useStillHere(record);
  return (params: NonNullable<MainStackParams['QRScan']>) => {
    if (!isStillHere()) return false;
    navigation.navigate('QRScan', params);
    return true;
  };
}

/** An answer without a code is a refusal. */
export async function withCode<Data>(
  answer: Promise<ApiResponse<Data>>,
): Promise<ApiResponse<Data>> {
  const { success, ...rest } = await answer;
  return { ...rest, success: success && !!rest.data };
}

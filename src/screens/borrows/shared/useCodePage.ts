import { useEffect, useRef } from 'react';

import type { ApiResponse } from '../../../api/client';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { isPageCovered } from '../../../components/sheets/overlayQueue';

/**
 * For answers that take a while: tells whether the member is still where they asked, on the page or in
 * the sheet about `subject`. Whoever has gone on to something else is not pulled away.
 */
export function useStillHere(subject?: string | null) {
  const navigation = useAppNavigation();
  const shown = useRef<string | null | undefined>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  return () =>
    navigation.isFocused() &&
    (subject === undefined ? !isPageCovered() : shown.current === subject);
}

/**
 * Opens the page where codes are shown and scanned, and tells whether it did: a code that comes late
 * is left, and can be asked for again.
 */
export function useCodePage(subject?: string | null) {
  const navigation = useAppNavigation();
  const isStillHere = useStillHere(subject);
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

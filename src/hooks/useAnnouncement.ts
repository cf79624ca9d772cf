import { useEffect } from 'react';
import { AccessibilityInfo, Platform } from 'react-native';

/** Has a text spoken when it appears. For iOS, which has no live regions; the others use theirs. */
export function useAnnouncement(text?: string | null | false): void {
  useEffect(() => {
    if (Platform.OS === 'ios' && text) AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}

import {
  ImpactFeedbackStyle,
  NotificationFeedbackType,
  impactAsync,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import { Platform, Vibration } from 'react-native';

const IMPACTS = {
  light: ImpactFeedbackStyle.Light,
  medium: ImpactFeedbackStyle.Medium,
  heavy: ImpactFeedbackStyle.Heavy,
};

const NOTICES = {
  success: NotificationFeedbackType.Success,
  warning: NotificationFeedbackType.Warning,
  error: NotificationFeedbackType.Error,
};

export const haptics = {
  selection: () => selectionAsync(),
  impact: (strength: keyof typeof IMPACTS) => impactAsync(IMPACTS[strength]),
  notice: (type: keyof typeof NOTICES) => notificationAsync(NOTICES[type]),
  /** Pauses and vibrations in turn, in milliseconds. iPhones cannot vibrate for so short a time. */
  vibrate: async (pattern: number[]) => {
    if (Platform.OS !== 'android') return;
    Vibration.vibrate(pattern);
    // The next vibration would cut this one short.
    const duration = pattern.reduce((total, time) => total + time, 0);
    await new Promise((resolve) => setTimeout(resolve, duration));
  },
};

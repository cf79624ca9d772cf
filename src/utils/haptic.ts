import { haptics } from '../platform/device/haptics';

export type HapticKind =
  | 'select'
  | 'light'
  | 'medium'
  | 'heavy'
  | 'success'
  | 'warning'
  | 'error'
  | 'goal-fill'
  | 'celebration';

// Without this, a failed vibration would also skip the feedback after it.
const vibrate = (pattern: number[]) => haptics.vibrate(pattern).catch(() => undefined);

async function play(kind: HapticKind) {
  switch (kind) {
    case 'select':
      return haptics.selection();
    case 'medium':
    case 'heavy':
      return haptics.impact(kind);
    case 'success':
    case 'warning':
    case 'error':
      return haptics.notice(kind);
    case 'goal-fill':
      await vibrate([10, 20, 10]);
      return haptics.impact('light');
    case 'celebration':
      await vibrate([20, 50, 20, 50, 40, 80, 40]);
      return haptics.notice('success');
    default:
      return haptics.impact('light');
  }
}

export async function haptic(kind: HapticKind = 'light'): Promise<void> {
  try {
    await play(kind);
  } catch {
    // This phone has no haptics.
  }
}

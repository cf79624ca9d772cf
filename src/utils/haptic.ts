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

// When the vibration alone fails, the feedback that follows it is still felt.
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

/** Never fails: a phone without haptics stays still. */
export async function haptic(kind: HapticKind = 'light'): Promise<void> {
  try {
    await play(kind);
  } catch {
    // Nothing to feel.
  }
}

/** Runs an action between a first feedback and that of its outcome. */
export async function hapticAction<Result>(
  action: () => Promise<Result>,
  { before = 'medium' }: { before?: HapticKind } = {},
): Promise<Result> {
  void haptic(before);
  try {
    const result = await action();
    void haptic('success');
    return result;
  } catch (error) {
    void haptic('error');
    throw error;
  }
}

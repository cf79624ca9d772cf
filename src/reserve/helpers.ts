import { useAuth } from '../session/AuthProvider';
import { usePresenceStatus } from '../session/PresenceProvider';
import { backToDashboard } from '../utils/backToDashboard';
import { haptic, type HapticKind } from '../utils/haptic';

export const useHaptic = () => haptic;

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

export const createBackToDashboardHandler =
  (navigation: Parameters<typeof backToDashboard>[0]) => () =>
    backToDashboard(navigation);

export const usePresenceSelf = () => usePresenceStatus(useAuth().user?.uuid);

/** "08h00–12h30" */
export const formatWindow = (startMin: number, endMin: number): string =>
  [startMin, endMin]
    .map((minutes) => [Math.floor(minutes / 60), minutes % 60])
    .map((parts) => parts.map((part) => String(part).padStart(2, '0')).join('h'))
    .join('–');

/** "250 m", "2.3 km", "13 km", or "" for an unknown distance. */
export function formatDistance(km: number): string {
  if (!Number.isFinite(km)) return '';
  if (km < 1) return `${Math.round(km * 1000)} m`;
  return km < 10 ? `${km.toFixed(1)} km` : `${Math.round(km)} km`;
}

import type { Position } from '../api/places';

/** Why there is no position: not allowed, not in time, or not to be had. */
export type NoPosition = 'refused' | 'slow' | 'unavailable';

/**
 * Where the phone is, to the nearest hundred metres or so. Asks for the permission where the system
 * has not yet. A position that takes longer than `patience` (in milliseconds) is let go.
 */
export async function findDevice(patience?: number): Promise<Position | NoPosition> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    const location = await import('expo-location');
    const { granted } = await location.requestForegroundPermissionsAsync();
    if (!granted) return 'refused';
    const slow = new Promise<null>((resolve) => {
      if (patience) timer = setTimeout(resolve, patience, null);
    });
    const here = location.getCurrentPositionAsync({ accuracy: location.Accuracy.Balanced });
    const found = await Promise.race([here, slow]);
    return found ? { lat: found.coords.latitude, lng: found.coords.longitude } : 'slow';
  } catch {
    return 'unavailable';
  } finally {
    clearTimeout(timer);
  }
}

/** The same where it does not matter why there is none. */
export async function devicePosition(): Promise<Position | null> {
  const found = await findDevice();
  return typeof found === 'string' ? null : found;
}

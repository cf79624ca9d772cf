import type { Position } from '../api/places';
import { whileSignedIn } from '../platform/device/signedIn';

export type NoPosition = 'refused' | 'slow' | 'unavailable';

/**
 * Accurate to about a hundred metres. Asks for the permission if needed, unless `isQuiet`, and gives up after
 * `patience` milliseconds.
 */
export const findDevice = (patience?: number, isQuiet = false) =>
  whileSignedIn(locate(patience, isQuiet));

async function locate(patience?: number, isQuiet = false): Promise<Position | NoPosition> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    const location = await import('expo-location');
    const { granted } = isQuiet
      ? await location.getForegroundPermissionsAsync()
      : await location.requestForegroundPermissionsAsync();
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

export async function devicePosition(isQuiet = false): Promise<Position | null> {
  const found = await findDevice(undefined, isQuiet);
  return typeof found === 'string' ? null : found;
}

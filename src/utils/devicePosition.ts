import type { Position } from '../api/places';

export type NoPosition = 'refused' | 'slow' | 'unavailable';

/**
 * Accurate to about a hundred metres. Asks for the permission if needed, and gives up after `patience`
 * milliseconds.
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

export async function devicePosition(): Promise<Position | null> {
  const found = await findDevice();
  return typeof found === 'string' ? null : found;
}

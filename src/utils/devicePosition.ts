import type { Position } from '../api/places';

/**
 * Where the phone is, to the nearest hundred metres or so. Asks for the permission where the system
 * has not yet; without it, or without a fix, there is none.
 */
export async function devicePosition(): Promise<Position | null> {
  try {
    const location = await import('expo-location');
    const { granted } = await location.requestForegroundPermissionsAsync();
    if (!granted) return null;
    const { coords } = await location.getCurrentPositionAsync({
      accuracy: location.Accuracy.Balanced,
    });
    return { lat: coords.latitude, lng: coords.longitude };
  } catch {
    return null;
  }
}

import type { Position } from '../../api/places';

/** Where the phone is; asks for the permission first. Nothing when it is refused or unknown. */
export async function devicePosition(): Promise<Position | null> {
  try {
    const location = await import('expo-location');
    const { granted } = await location.requestForegroundPermissionsAsync();
    if (!granted) return null;
    const { coords } = await location.getCurrentPositionAsync();
    return { lat: coords.latitude, lng: coords.longitude };
  } catch {
    return null;
  }
}

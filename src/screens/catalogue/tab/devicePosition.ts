export interface Position {
  lat: number;
  lng: number;
}

/** Asks for the permission where the system has not yet. No position is not a failure. */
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

/*
 * Finds the phone's coordinates, preferring a remembered position of at most ten seconds to a new
 * measurement, and answers null instead of throwing.
 */
import type { Position } from '../../../../api/places';

const RECENT = 10_000;
const PATIENCE = 20_000;

/** Where the phone is, as exactly as it can tell: the copies' distances start here. */
export async function exactPosition(): Promise<Position | null> {
  try {
    const location = await import('expo-location');
    const { granted } = await location.requestForegroundPermissionsAsync();
    if (!granted) return null;
    const found =
      (await location.getLastKnownPositionAsync({ maxAge: RECENT })) ??
      (await inTime(location.getCurrentPositionAsync({ accuracy: location.Accuracy.High })));
    return found && { lat: found.coords.latitude, lng: found.coords.longitude };
  } catch {
    return null;
  }
}

async function inTime<Result>(result: Promise<Result>): Promise<Result | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const end = new Promise<null>((resolve) => {
    // Resolves with null rather than rejecting, so 20 seconds without a fix end as "no position".
    timer = setTimeout(resolve, PATIENCE, null);
  });
  // The race does not stop a slow measurement; it just no longer waits for it.
  return Promise.race([result, end]).finally(() => clearTimeout(timer));
}

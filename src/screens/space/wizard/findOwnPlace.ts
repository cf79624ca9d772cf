import type { Position } from '../../../api/places';
import { reverseGeocodeQuartier } from '../../../utils/geocoding';

const PATIENCE = 8000;

interface OwnPlace {
  position?: Position;
  /** Of the district or the town, where one is known. */
  name?: string;
  /** What there is to tell the member. */
  text: string;
}

async function currentPosition(): Promise<Position | 'refused'> {
  const location = await import('expo-location');
  const { granted } = await location.requestForegroundPermissionsAsync();
  if (!granted) return 'refused';
  let timer: ReturnType<typeof setTimeout> | undefined;
  const patience = new Promise<never>((_, reject) => {
    timer = setTimeout(reject, PATIENCE);
  });
  const reading = location.getCurrentPositionAsync({ accuracy: location.Accuracy.Balanced });
  const { coords } = await Promise.race([reading, patience]).finally(() => clearTimeout(timer));
  return { lat: coords.latitude, lng: coords.longitude };
}

/** Where the phone is, and what the place is called. */
export async function findOwnPlace(): Promise<OwnPlace> {
  try {
    const position = await currentPosition();
    if (position === 'refused') return { text: 'Permission localisation refusée' };
    const name = (await reverseGeocodeQuartier(position.lat, position.lng))?.localite;
    return { position, name, text: `Position épinglée${name ? ` — ${name}` : ''}` };
  } catch {
    return { text: 'GPS indisponible — saisissez votre ville manuellement' };
  }
}

import type { User } from '../api/auth';
import type { Position } from '../api/places';
import { hasPosition } from './hasPosition';

/** Where the member has put themselves on the map. */
export const pinnedPosition = (member?: User | null): Position | null =>
  member && hasPosition(member)
    ? { lat: Number(member.latitude), lng: Number(member.longitude) }
    : null;

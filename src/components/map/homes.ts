import type { MapData, MapMember, Organization, Position } from '../../api/places';
import { groupKey } from './mapMessages';

const rounded = (degrees: number) => Number(Number(degrees).toFixed(3));

/** Others see a home only to some 100 metres. */
export const nearHome = <Place extends Position>(place: Place): Place => ({
  ...place,
  lat: rounded(place.lat),
  lng: rounded(place.lng),
});

/** Blurs the members' homes. Relay points and the head office are public. */
export function hideHomes(data: Required<MapData>, office?: Organization): Required<MapData> {
  const { books, depots, members } = data;
  const pointKeys = new Map(depots.map((depot) => [String(depot.id), groupKey(depot)]));
  const publicKeys = new Set(pointKeys.values());
  if (office)
    publicKeys.add(groupKey({ lat: Number(office.latitude), lng: Number(office.longitude) }));
  const isAtOwnPoint = (member: MapMember) =>
    !!member.is_relay && pointKeys.get(String(member.relay_depot_id)) === groupKey(member);
  return {
    depots,
    books: books.map((place) => (publicKeys.has(groupKey(place)) ? place : nearHome(place))),
    members: members.map((member) => (isAtOwnPoint(member) ? member : nearHome(member))),
  };
}

import type { MapBookGroup, MapData, MapDepot, MapMember, Position } from '../../../api/places';
import { foldText } from '../../../utils/foldText';
import { groupKey } from '../mapMessages';
import type { Layers, NavMessage, PageMessage } from '../mapMessages';
import type { PopupContent } from './popupElement';

export interface Marker {
  color: 'book' | 'relay' | 'member';
  at: Position;
  popup: PopupContent;
}

type Texts = (string | null | undefined | false)[];

const texts = (...lines: Texts) => lines.filter((line): line is string => Boolean(line));

const nav = (
  type: NavMessage['type'],
  id: string | number,
  copyId?: string | null,
): PageMessage => ({
  a: 'nav',
  type,
  id: String(id),
  ...(copyId && { copyId }),
});

function describeGroup(group: MapBookGroup): PopupContent {
  const location = group.location_name || '';
  const [book] = group.books;
  if (group.books_count === 1 && book) {
    return {
      icon: 'book-open',
      title: book.title,
      place: location,
      button: { label: 'Voir ›', message: nav('book', book.uuid, book.copy_uuid) },
    };
  }
  return {
    icon: 'book-open',
    title: `${group.books_count} livres`,
    lines: texts(location),
    button: {
      label: 'Voir la liste ›',
      message: { a: 'book_group', key: groupKey(group), location },
    },
  };
}

function openness(isOpen: MapDepot['is_open_now']): PopupContent['badge'] {
  if (isOpen === null || isOpen === undefined) return undefined;
  return isOpen ? { text: 'Ouvert', tone: 'green' } : { text: 'Fermé', tone: 'red' };
}

function countBooks(count = 0): string {
  if (count < 1) return 'Aucun livre';
  return count === 1 ? '1 livre' : `${count} livres`;
}

const describeDepot = (depot: MapDepot): PopupContent => ({
  icon: 'package',
  title: depot.name,
  badge: openness(depot.is_open_now),
  lines: texts(
    countBooks(depot.books_count),
    depot.hours,
    depot.address,
    depot.member_name && `Géré par : ${depot.member_name}`,
  ),
  button: { label: 'Voir les livres ›', message: nav('depot', depot.id || depot.uuid || '') },
});

const describeRelayMember = (member: MapMember): PopupContent => ({
  icon: 'package',
  title: member.name,
  lines: texts(
    texts(
      'Membre relais',
      member.relay_depot_name && `Relais : ${member.relay_depot_name}`,
      member.city,
    ).join(' · '),
    member.relay_depot_hours && `Horaire : ${member.relay_depot_hours}`,
    member.relay_depot_address,
  ),
  button: { label: 'Voir ›', message: nav('member', member.uuid) },
});

const describeMember = (member: MapMember): PopupContent => ({
  icon: 'user',
  title: member.name,
  lines: texts(member.city),
  button: { label: 'Voir ›', message: nav('member', member.uuid) },
});

/** The service sends 0 for an unknown position. */
export const isPlaced = ({ lat, lng }: Partial<Position>) => Boolean(Number(lat) && Number(lng));

function markersOf<Place extends Position>(
  color: Marker['color'],
  places: Place[],
  describe: (place: Place) => PopupContent,
): Marker[] {
  return places.filter(isPlaced).map((place) => ({
    color,
    at: { lat: Number(place.lat), lng: Number(place.lng) },
    popup: describe(place),
  }));
}

export function markersFor(data: Required<MapData>, search: string, layers: Layers): Marker[] {
  const wanted = foldText(search);
  const matches = (...parts: Texts) =>
    foldText(parts.map((part) => part || '').join(' ')).includes(wanted);

  const groups = data.books.filter(
    ({ books }) => !wanted || books.some(({ title, author }) => matches(title, author)),
  );
  const depots = data.depots.filter(({ name, address }) => matches(name, address));
  const relayMembers = data.members.filter(
    ({ is_relay, relay_depot_id, name, city, relay_depot_name }) =>
      is_relay && !relay_depot_id && matches(name, city, relay_depot_name),
  );

  const depotKeys = new Map(
    data.depots.filter(isPlaced).map((depot) => [String(depot.id), groupKey(depot)]),
  );
  // A relay member located at their own relay point is named in that point's popup.
  const isShownAsRelay = (member: MapMember) =>
    layers.relays &&
    member.is_relay &&
    (!member.relay_depot_id || depotKeys.get(String(member.relay_depot_id)) === groupKey(member));
  const members = data.members.filter((member) => matches(member.name) && !isShownAsRelay(member));

  return [
    ...(layers.books ? markersOf('book', groups, describeGroup) : []),
    ...(layers.relays ? markersOf('relay', depots, describeDepot) : []),
    ...(layers.relays ? markersOf('relay', relayMembers, describeRelayMember) : []),
    ...(layers.members ? markersOf('member', members, describeMember) : []),
  ];
}

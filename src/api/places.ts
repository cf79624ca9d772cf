import { api } from './client/api';
import type { Flag } from './client/oneForm';
import { withQuery } from './client/path';

export interface Depot {
  id: number;
  uuid?: string;
  name: string;
  address?: string | null;
  city?: string | null;
  description?: string | null;
  phone?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  is_open?: Flag | null;
  hours?: string | null;
  /** Free text, or days in a list or a record: `hoursLine` makes one line of each. */
  opening_hours?: string | object | null;
  /** How many books are there: the service uses one of these three names. */
  books_count?: number;
  book_count?: number;
  books?: number;
  distance_km?: number | null;
  member_id?: number | null;
  manager_name?: string | null;
  /** False when out of service. Only administrators get such relay points in their lists. */
  is_active?: Flag;
  /** "member": kept at a member's home. */
  type?: string | null;
}

interface DirectoryPlace {
  /** The member to write to about the place. */
  uuid?: string;
  name: string;
  address?: string | null;
  city?: string | null;
  description?: string | null;
  phone?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  books_count?: number;
  distance_km?: number | null;
  /** Without a manager, the place takes no books. */
  manager_name?: string | null;
  opening_hours?: string | null;
}

export interface DirectoryDepot extends DirectoryPlace {
  kind: 'depot';
  id: number;
  member_id?: number | null;
  type?: string | null;
}

export interface DirectoryMember extends DirectoryPlace {
  /** "org" stands for the head office, which has no `uuid`. */
  kind: 'member' | 'org';
  avatar_url?: string | null;
  relay_hours?: string | null;
  relay_depot_name?: string | null;
  relay_depot_active?: boolean;
}

export type RelayDirectoryEntry = DirectoryDepot | DirectoryMember;

export interface RelayDirectory {
  items: RelayDirectoryEntry[];
  /** Present when distances were measured from the member's position. */
  myPosition?: Position | null;
}

/** A member to whom books can be brought. Some fields come under either of two names. */
export interface RelayMember {
  uuid?: string | null;
  member_uuid?: string | null;
  member_id?: number | null;
  relay_user_id?: number | null;
  name?: string | null;
  member_name?: string | null;
  relay_name?: string | null;
  city?: string | null;
  address?: string | null;
  description?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  distance_km?: number | null;
  relay_hours?: string | null;
  books_in_transit?: number;
  depot_id?: number | null;
  relay_depot_name?: string | null;
}

export interface Position {
  lat: number;
  lng: number;
}

export interface MapBook {
  uuid: string;
  copy_uuid?: string | null;
  title: string;
  author?: string | null;
}

export interface MapBookGroup extends Position {
  location_name: string;
  books_count: number;
  books: MapBook[];
}

export interface MapDepot extends Position {
  id: number;
  uuid?: string;
  name: string;
  address?: string | null;
  hours?: string | null;
  is_open_now?: Flag | null;
  books_count?: number;
  member_name?: string | null;
}

export interface MapMember extends Position {
  uuid: string;
  name: string;
  city?: string | null;
  is_relay?: Flag;
  relay_depot_id?: number | null;
  relay_depot_name?: string | null;
  relay_depot_hours?: string | null;
  relay_depot_address?: string | null;
}

export interface MapData {
  books?: MapBookGroup[];
  depots?: MapDepot[];
  members?: MapMember[];
}

export interface TileConfig {
  tileUrl?: string | null;
  attribution?: string | null;
}

export interface Organization {
  name: string;
  description?: string | null;
  address?: string | null;
  latitude?: number | null;
  longitude?: number | null;
  books_count?: number;
  email?: string | null;
  phone?: string | null;
  whatsapp?: string | null;
  total_books?: number;
  total_members?: number;
  total_reviews?: number;
  total_borrows?: number;
  total_relays?: number;
  total_contributors?: number;
  default_owner_id?: number | null;
}

export const isInService = ({ is_active = true }: Depot) => !!is_active;

export const places = {
  depots: (near?: Position) =>
    api.list<Depot>(withQuery('/api/depots', { ...near, radius: near && 50 })),
  /** In service, whether or not they are open at this hour. */
  openDepots: async (near?: Position) => {
    const answer = await places.depots(near);
    return { ...answer, data: answer.data?.filter(isInService) };
  },
  directory: (near?: Position | null) =>
    api.get<RelayDirectory>(withQuery('/api/depots/directory', { ...near })),
  relays: (near?: Position | null) =>
    api.list<RelayMember>(withQuery('/api/depots/relays', { ...near })),
  map: () => api.get<MapData>('/api/map?types=books,members,depots'),
  tiles: () => api.get<TileConfig>('/api/config/map'),
  organization: () => api.get<Organization>('/api/organization'),
};

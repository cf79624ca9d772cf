import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { readInList, saveOver, type Edit } from './client/saveOver';
import { places, type Depot } from './places';

export interface FoundMember {
  uuid: string;
  name: string;
  phone?: string | null;
  email?: string | null;
  is_relay_member?: Flag;
}

export interface NewRelayPoint {
  name: string;
  address: string;
  city: string;
  phone: string;
  opening_hours: string;
  latitude?: number;
  longitude?: number;
  /** The member who will run it. This makes them a relay member. */
  linked_member_uuid?: string;
}

export interface CreatedRelayPoint {
  responsible?: { name: string } | null;
  promoted_to_relay?: boolean;
}

export type RelayPointChanges = Partial<
  Pick<Depot, 'name' | 'address' | 'phone'> & { opening_hours: string | null; is_active: 0 | 1 }
>;

const change = changing('copies', 'transfers', 'members');

/** For administrators. Members read relay points by `places`. */
export const relayPoints = {
  change: (id: number, changes: RelayPointChanges) => change.put(path`/api/depots/${id}`, changes),
  update: (id: number, edit: Edit<Depot, RelayPointChanges>) =>
    saveOver(
      readInList(places.depots, (depot) => depot.id === id),
      edit,
      (changes) => change.put(path`/api/depots/${id}`, changes),
    ),
  create: (point: NewRelayPoint) => change.post<CreatedRelayPoint>('/api/depots', point),
  findResponsible: (search: string) =>
    api.list<FoundMember>(
      withQuery('/api/users/search', { q: search, limit: 10, exclude_relay: 1 }),
    ),
};

import { api } from './client/api';
import { changing } from './client/changing';

/** Somebody who can own the association's copies. */
export interface OrganizationAdmin {
  id: number;
  uuid: string;
  name: string;
  avatar_url?: string | null;
}

/** What is edited of the association's record: all of it is sent each time. */
export type OrganizationChanges = Record<
  'name' | 'description' | 'email' | 'phone' | 'whatsapp' | 'address',
  string
> &
  Record<'latitude' | 'longitude' | 'default_owner_id', number | null>;

/** Read by everyone: see `places`. Changed by the super-administrators. */
export const organization = {
  admins: () => api.get<OrganizationAdmin[]>('/api/organization/admins'),
  save: (changes: OrganizationChanges) =>
    changing('copies').put('/api/organization', changes),
};

import { api } from './client';
import type { Organization } from './places';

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

export const organization = {
  get: () => api.get<Organization>('/api/organization'),
  admins: () => api.get<OrganizationAdmin[]>('/api/organization/admins'),
  save: (changes: OrganizationChanges) =>
    api.put('/api/organization', changes, { touches: ['copies'] }),
};

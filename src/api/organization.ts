import { api } from './client/api';
import { changing } from './client/changing';
import { saveOver, type Edit } from './client/saveOver';
import { places, type Organization } from './places';

/** Somebody who can own the association's copies. */
export interface OrganizationAdmin {
  id: number;
  uuid: string;
  name: string;
  avatar_url?: string | null;
}

/** Saved as a whole each time. */
export type OrganizationChanges = Record<
  'name' | 'description' | 'email' | 'phone' | 'whatsapp' | 'address',
  string
> &
  Record<'latitude' | 'longitude' | 'default_owner_id', number | null>;

/** For super-administrators. Everyone reads the record by `places.organization`. */
export const organization = {
  admins: () => api.list<OrganizationAdmin>('/api/organization/admins'),
  save: (edit: Edit<Partial<Organization>, OrganizationChanges>) =>
    saveOver(places.organization, edit, (changes) =>
      changing('copies').put('/api/organization', changes),
    ),
};

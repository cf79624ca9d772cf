/*
 * Serves the organization's details with live counts to members, and lets super admins list the
 * possible owners and save the details. Counts are worked out from the store at each request and
 * never saved. Saving checks the whole body before it writes anything, so a refused request
 * changes nothing, and then logs the change.
 */
import { Hono } from 'hono';

import type { OrganizationAdmin } from '../../src/api/organization';
import type { Organization } from '../../src/api/places';
import { titlesAtOffice } from '../books/bookRecords';
import { inCirculation, keptCopies, tookPlace } from '../books/catalogue';
import { ok, readBody, refuse, textOrNull } from '../http';
import { isInService } from '../relayPoints/inService';
import { type MemberEnv, membersOnly, superAdminsOnly } from '../signedIn';
import type { Store } from '../store';
import { logAction } from './adminLog';

/**
 * Accounts that may be chosen as default owner; a suspended super admin is not among them.
 */
const owners = (store: Store) =>
  store.accounts.filter(({ role, status }) => role === 'super_admin' && status === 'active');

export const organization = new Hono<MemberEnv>();

organization.get('/', membersOnly, (c) => {
  const { store } = c.var;
  const copies = keptCopies(store);
  // Only active accounts count as members, and the contributors below are counted among these.
  const members = store.accounts.filter(({ status }) => status === 'active');
  return ok<Organization>(c, {
    ...store.organization,
    books_count: titlesAtOffice(store),
    total_books: inCirculation(copies).length,
    total_members: members.length,
    total_reviews: store.reviews.length,
    total_borrows: store.loans.filter(tookPlace).length,
    total_relays: store.relayPoints.filter((point) => isInService(store, point)).length,
    total_contributors: members.filter((member) => !!member.is_contributor).length,
  });
});

organization.get('/admins', superAdminsOnly, (c) =>
  ok<OrganizationAdmin[]>(
    c,
    owners(c.var.store).map(({ id, uuid, name, avatar_url }) => ({ id, uuid, name, avatar_url })),
  ),
);

/**
 * Null means no position. A missing field or a number sent as text is refused; for latitude, -90
 * passes and 90.5 does not.
 */
const isDegree = (value: unknown, most: number) =>
  value === null || (typeof value === 'number' && Math.abs(value) <= most);

organization.put('/', superAdminsOnly, async (c) => {
  const { store } = c.var;
  const body = await readBody(c);
  const { latitude, longitude, default_owner_id: ownerId } = body;
  // Gives an empty string for a missing text, so a name made only of spaces fails the check below.
  const text = (name: string) => textOrNull(body[name])?.trim() ?? '';
  if (!text('name')) return refuse(c, 400, "Le nom de l'organisation est requis.");
  if (!isDegree(latitude, 90) || !isDegree(longitude, 180))
    return refuse(c, 400, 'Position invalide.');
  // The stored owner may have left the administration since, and is sent back all the same.
  const isKnown = [null, store.organization.default_owner_id].includes(ownerId as number | null);
  // Null and the owner already stored pass without a look at the accounts; a newly chosen one must
  // be an active super admin.
  if (!isKnown && !owners(store).some(({ id }) => id === ownerId)) {
    return refuse(c, 400, 'Propriétaire inconnu.');
  }
  const texts = ['name', 'description', 'email', 'phone', 'whatsapp', 'address'];
  // Replaces all of these fields at once: a text left out of the body is saved as empty, so
  // callers must send the full form. Other fields of the organization stay as they are.
  Object.assign(store.organization, {
    ...Object.fromEntries(texts.map((name) => [name, text(name)])),
    latitude,
    longitude,
    default_owner_id: ownerId,
  });
  logAction(c, 'update_setting', 'organization');
  return ok(c, undefined, { message: 'Informations enregistrées.' });
});

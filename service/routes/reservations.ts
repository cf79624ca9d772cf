import { Hono } from 'hono';

import { catalogue } from '../catalogue';
import { ok, readBody, refuse } from '../http';
import { BORROW_REFUSALS, hasAsked } from '../lending/borrowRefusal';
import { reserve } from '../lending/reserve';
import { type MemberEnv, membersOnly } from '../signedIn';

export const reservations = new Hono<MemberEnv>();
reservations.use(membersOnly);

reservations.post('/', async (c) => {
  const { store, member } = c.var;
  const { bookUuid } = await readBody(c);
  const entry = catalogue(store).find(({ title }) => title.uuid === bookUuid);
  if (!entry) return refuse(c, 404, 'Livre introuvable.');
  if (hasAsked(entry, member)) {
    return refuse(c, 409, BORROW_REFUSALS.ALREADY_REQUESTED, { code: 'ALREADY_REQUESTED' });
  }
  if (entry.free.length > 0) {
    return refuse(c, 409, "Un exemplaire vient de se libérer : demandez l'emprunt.");
  }
  reserve(store, member, entry.title);
  return ok(c);
});

import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { type CatalogueEntry, catalogue } from './catalogue';
import { refuse } from './http';
import type { MemberEnv } from './signedIn';

/** The title that the path names; ends the request when there is none. */
export function entryOf(c: Context<MemberEnv>): CatalogueEntry {
  const uuid = c.req.param('uuid');
  const entry = catalogue(c.var.store).find(({ title }) => title.uuid === uuid);
  if (!entry) throw new HTTPException(404, { res: refuse(c, 404, 'Livre introuvable.') });
  return entry;
}

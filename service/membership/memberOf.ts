import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { refuse } from '../http';
import { accountByUuid } from '../members/accounts';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';

/** The member whom the path names, or the refusal that there is none. */
export function memberOf(c: Context<MemberEnv>): Account {
  const account = accountByUuid(c.var.store, c.req.param('uuid') ?? '');
  if (!account) throw new HTTPException(404, { res: refuse(c, 404, 'Membre introuvable.') });
  return account;
}

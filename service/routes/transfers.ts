import { Hono } from 'hono';

import { ok, readTexts, refuse } from '../http';
import { takeOver } from '../lending/takeOver';
import { type MemberEnv, membersOnly } from '../signedIn';

export const transfers = new Hono<MemberEnv>();
transfers.use(membersOnly);

/** The same as a scan, for a code that came by message. */
transfers.post('/validate', async (c) => {
  const { transferCode, token } = await readTexts(c, 'transferCode', 'token');
  const { isDone, message } = takeOver(c.var.store, c.var.member, transferCode || token);
  return isDone ? ok(c, { transferred: 1 }, { message }) : refuse(c, 409, message);
});

import { Hono } from 'hono';

import type { Mood } from '../../src/api/ownAccount';
import { ok, readBody, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';

export const moods = new Hono<MemberEnv>();
moods.use(membersOnly);

moods.get('/', (c) =>
  ok<Mood>(c, c.var.store.moods.get(c.var.member.id) ?? { mood: null, quote: null }),
);

moods.patch('/', async (c) => {
  const { mood, quote } = await readBody(c);
  const chosen: Mood = { mood: textOrNull(mood), quote: textOrNull(quote)?.slice(0, 200) ?? null };
  c.var.store.moods.set(c.var.member.id, chosen);
  return ok(c, chosen);
});

/*
 * Answers a member's request for badges, split by whether `badgesOf` found a date for them, with
 * counts and experience. The total counts the whole catalogue, so unlocked and locked badges
 * always add up to it.
 */
import { Hono } from 'hono';

import type { BadgeSummary } from '../../src/api/badges';
import { ok } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { badgesOf, experienceOf } from './badgeStates';

export const badges = new Hono<MemberEnv>();

badges.get('/', membersOnly, (c) => {
  const { store, member } = c.var;
  const states = badgesOf(store, member);
  const unlocked = states.filter(({ since }) => since).map(({ badge }) => badge);
  const locked = states.filter(({ since }) => !since).map(({ badge }) => badge);
  return ok<BadgeSummary>(c, {
    unlocked,
    locked,
    count_unlocked: unlocked.length,
    count_total: states.length,
    ...experienceOf(store, member),
  });
});

import { Hono } from 'hono';

import type { FeatureFlag } from '../../src/api/featureFlags';
import { type Env, ok } from '../http';
import type { Subject } from '../store';

const OFF = ['borrows_paused', 'skip_otp_verification'];
const ON = [
  'homescreen_reading_today',
  'homescreen_reading_challenge',
  'homescreen_book_wishlist',
  'homescreen_author_spotlight',
  'profile_avatar_edit',
];

const routes = new Hono<Env>();

routes.get('/', (c) => ok(c, c.var.store.flags));

export const featureFlags: Subject<{ flags: FeatureFlag[] }> = {
  seed: () => ({
    flags: [...OFF, ...ON].map((flagKey) => ({ flagKey, isEnabled: ON.includes(flagKey) })),
  }),
  routes: [['/api/feature-flags', routes]],
};

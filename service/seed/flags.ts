import type { FeatureFlag } from '../../src/api/featureFlags';

const OFF = ['borrows_paused', 'skip_otp_verification'];
const ON = [
  'homescreen_reading_today',
  'homescreen_reading_challenge',
  'homescreen_book_wishlist',
  'homescreen_author_spotlight',
  'profile_avatar_edit',
];

export const seedFlags = (): FeatureFlag[] =>
  [...OFF, ...ON].map((flagKey) => ({ flagKey, isEnabled: ON.includes(flagKey) }));

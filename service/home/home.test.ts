/*
 * Checks the home tab's challenges, shared wishes and nearby books through the test client,
 * against the seeded data. The first test depends on the order of its requests, because reading
 * the challenges changes what the next reading returns.
 */
import type { User } from '../../src/api/auth';
import type { HomeNearbyBook, WishlistIntersection } from '../../src/api/home';
import type { UserChallenge } from '../../src/api/readingChallenges';
import { testClient } from '../testClient';

test('a challenge is joined once, and its end is told once', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const mine = async () => (await send<UserChallenge[]>('GET', '/api/users/me/challenges')).data;
  const done = (list: UserChallenge[]) => list.filter(({ justCompleted }) => justCompleted).length;
  // The first reading reports the finished challenge and marks it as told, so the second finds
  // none.
  expect(done(await mine())).toBe(1);
  expect(done(await mine())).toBe(0);
  const join = () => send('POST', '/api/users/me/challenges/malagasy-3/join', {});
  expect(await join()).toMatchObject({ success: true });
  // The reply to the second join is ignored; what counts is that the list still holds the
  // challenge once.
  await join();
  expect((await mine()).filter(({ id }) => id === 'malagasy-3')).toHaveLength(1);
});

test('what friends wish for comes with the friends, the most wished first', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const { data } = await send<WishlistIntersection[]>(
    'GET',
    '/api/social/wishlist-intersections?min=2',
  );
  expect(data.map(({ friend_count: count }) => count)).toEqual([5, 2]);
  expect(data[0]?.friends).toHaveLength(5);
});

test("a relay member's own relay point is not among the places nearby", async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 03');
  const { latitude, longitude } = (await send<User>('GET', '/api/auth/me')).data;
  const { data } = await send<HomeNearbyBook[]>(
    'GET',
    `/api/social/nearby-books?lat=${latitude}&lng=${longitude}`,
  );
  expect(data.length).toBeGreaterThan(0);
  // The search starts from the member's own position, where their own books would be at distance
  // zero.
  expect(data.every(({ distance_km: distance }) => distance! > 0)).toBe(true);
});

/*
 * Runs the friendship, follow and profile routes through a test client, switching between two
 * members to see both sides of a request. The steps build on each other in the same store, so
 * their order matters.
 */
import type { FriendRequest, FriendshipStatus } from '../../src/api/friends';
import type { MemberSummary, PublicProfile } from '../../src/api/members';
import { testClient } from '../testClient';

test('two members become friends, and part again', async () => {
  const { store, send, signIn } = testClient();
  const uuidOf = (id: number) => store.accounts.find((account) => account.id === id)?.uuid;
  const [one, other] = [uuidOf(11), uuidOf(4)];
  // The answer depends on who is signed in: it is the status towards account 4, so it is asked
  // only while account 11 is signed in.
  const between = async () =>
    (await send<FriendshipStatus>('GET', `/api/friends/status/${other}`)).data.status;

  await signIn('034 00 000 11');
  await send('POST', `/api/friends/${other}`);
  expect(await between()).toBe('pending_sent');
  await signIn('034 00 000 04');
  const { data } = await send<FriendRequest[]>('GET', '/api/friends/requests?page=1&limit=20');
  expect(data.map(({ requester_uuid: uuid }) => uuid)).toEqual([one]);
  await send('PATCH', `/api/friends/${one}/respond`, { action: 'accept' });
  const friends = (await send<MemberSummary[]>('GET', '/api/friends')).data;
  expect(friends.map(({ uuid }) => uuid)).toContain(one);
  await signIn('034 00 000 11');
  expect(await between()).toBe('accepted');
  await send('DELETE', `/api/friends/${other}`);
  expect(await between()).toBe('none');

  // Account 4 starts with four followers, 2, 3, 5 and 14; this follow by account 11 makes the five
  // expected below.
  await send('POST', `/api/follows/${other}`, {});
  const { data: profile } = await send<PublicProfile>('GET', `/api/users/${other}/public-profile`);
  expect(profile).toMatchObject({ is_following: 1, followers_count: 5, badges_count: 4 });
});

// A profile that is not active is found only by administrators, so the same applicant gives 404 to
// one reader and 200 to the other.
test.each([
  ['034 00 000 01', 404],
  ['034 00 000 05', 200],
])("an applicant's profile, for %s: %i", async (reader, status) => {
  const { store, send, signIn } = testClient();
  const applicant = store.accounts.find((account) => account.status === 'pending_admin');
  await signIn(reader);
  expect((await send('GET', `/api/users/${applicant?.uuid}/public-profile`)).httpStatus).toBe(
    status,
  );
});

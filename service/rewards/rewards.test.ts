/*
 * Checks badges, experience and challenges through requests, as the app would make them. Each test
 * has its own client and signs in by phone number, changing accounts where an administrator must
 * act. Where time matters, the test writes dates straight into the store, because requests cannot
 * set them.
 */
import type { BadgeSummary } from '../../src/api/badges';
import type { UserChallenge } from '../../src/api/readingChallenges';
import { DAY } from '../../src/utils/durations';
import { testClient } from '../testClient';

const ME = '/api/users/me';

test('a badge for the books of one year outlasts it', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 02');
  const year = new Date().getUTCFullYear() - 1;
  const [loan] = store.loans;
  // A hundred returned loans of last year, copied from a seeded one for the remaining fields. This
  // year adds nothing to them, so the badge must come from the year that has ended.
  for (let id = 1; id <= 100; id += 1) {
    const returned_at = `${year}-06-15T09:00:00.000Z`;
    store.loans.push({
      ...loan!,
      id,
      uuid: `read-${id}`,
      borrowerId: 2,
      status: 'returned',
      returned_at,
    });
  }
  const { data } = await send<BadgeSummary>('GET', `${ME}/badges`);
  expect(data.unlocked).toContainEqual(
    expect.objectContaining({ badge_key: 'reader_of_year_100' }),
  );
});

test('experience is given when it is earned, and a new rule takes none back', async () => {
  const { store, send, signIn } = testClient();
  // Signs the member in each time, as an administrator may have acted in between. The requests
  // that follow a call rely on this.
  const experience = async () => {
    await signIn('034 00 000 04');
    return (await send<BadgeSummary>('GET', `${ME}/badges`)).data.direct_xp ?? 0;
  };
  const review = {
    bookUuid: store.titles[0]?.uuid,
    title: 'Un avis',
    body: 'Un livre à lire. '.repeat(20),
  };
  const before = await experience();
  await send('POST', '/api/reviews', review);
  // The seed gives 5 for a review, and no seeded rule adds to that.
  expect(await experience()).toBe(before + 5);
  await signIn('034 00 000 06');
  await send('PATCH', '/api/games/admin/xp-rules/borrow', { is_active: false });
  await send('PATCH', '/api/games/admin/settings', { xp_per_review: 1 });
  // Neither switching off the rule for loans nor lowering the worth of a review changes what was
  // earned before.
  expect(await experience()).toBe(before + 5);
  await send('POST', '/api/reviews', review);
  // The second review earns the new worth of 1, so 5 + 1.
  expect(await experience()).toBe(before + 6);
  await send('DELETE', `/api/reviews/${store.reviews.at(-1)?.uuid}`);
  // Deleting the second review takes back its own 1 and leaves the 5 of the first.
  expect(await experience()).toBe(before + 5);
});

test('a challenge counts the running month, whose end it names', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 02');
  await send('POST', `${ME}/challenges/summer-10/join`);
  // With a joining date long past, the start of the month is the later of the two limits and
  // decides what counts.
  Object.assign(store.joinedChallenges.at(-1)!, { joined_at: '2020-01-01T00:00:00.000Z' });
  const [first, second] = store.loans;
  const read = { borrowerId: 2, status: 'returned' } as const;
  Object.assign(first!, read, { returned_at: new Date().toISOString() });
  // No month has more than 31 days, so 32 days ago lies before the running month. Only the first
  // loan counts.
  Object.assign(second!, read, { returned_at: new Date(Date.now() - 32 * DAY).toISOString() });
  const { data } = await send<UserChallenge[]>('GET', `${ME}/challenges`);
  expect(data.find(({ id }) => id === 'summer-10')).toMatchObject({ progress: 1 });
});

test('what counts in no known way stands at nothing, whatever it is called', async () => {
  const { send, signIn } = testClient();
  // Plain objects inherit a property of this name, so a simple lookup in the tables of counting
  // functions would find a function that counts nothing.
  const name = 'constructor';
  await signIn('034 00 000 06');
  await send('POST', '/api/games/admin', {
    code: 'new',
    title: 'Défi',
    progress_type: name,
    is_published: 1,
  });
  await send('POST', '/api/games/admin/badges', { badge_key: name, name: 'Badge' });
  await signIn('034 00 000 01');
  await send('POST', `${ME}/challenges/new/join`);
  const { data: challenges } = await send<UserChallenge[]>('GET', `${ME}/challenges`);
  expect(challenges.find(({ id }) => id === 'new')).toMatchObject({ joined: true, progress: 0 });
  const { data: badges } = await send<BadgeSummary>('GET', `${ME}/badges`);
  // The badge is listed but locked, as no award and no counting function stands behind it.
  expect(badges.locked).toContainEqual(expect.objectContaining({ badge_key: name }));
});

/*
 * Plays the riddle and friend-challenge routes through a test client and checks both the replies
 * and what later requests show. Each test is one sequence: an expectation rests on the guesses,
 * answers and clock moves before it, so the order of calls matters. The small helpers fetch the
 * state anew, so a check sees what the server holds at that moment.
 */
import type { BadgeSummary } from '../../src/api/badges';
import type { FriendChallenge } from '../../src/api/challenges';
import type { DailyRiddle, RiddleGuessResult } from '../../src/api/riddles';
import { passTime } from '../demo';
import { testClient } from '../testClient';

const MIORA = '034 00 000 01';

test('six guesses, a clue for each wrong one, and the day in the series', async () => {
  const { store, send, signIn } = testClient();
  await signIn(MIORA);
  const today = async () =>
    (await send<{ riddle: DailyRiddle }>('GET', '/api/riddles/today')).data.riddle;
  const guess = (title: string) =>
    send<RiddleGuessResult>('POST', '/api/riddles/today/guess', { guess: title });

  const points = async () =>
    (await send<BadgeSummary>('GET', '/api/users/me/badges')).data.total_xp;
  const before = (await points()) ?? 0;
  // The seed gives this member three finished riddles in a row, and today's open one counts as the
  // fourth day.
  expect(await today()).toMatchObject({ attempts_count: 0, streak: 4, status: 'playing' });
  expect((await guess('Zadig')).data).toMatchObject({
    correct: false,
    attempts_count: 1,
    clue_just_revealed: 'Classique',
  });
  // Case and outer spaces do not make a new title. The refusal uses up no attempt, so the next
  // guess is still the second and earns 40 points.
  expect(await guess(' ZADIG ')).toMatchObject({ success: false });
  expect((await guess('candide')).data).toMatchObject({
    correct: true,
    attempts_count: 2,
    xp_awarded: 40,
    book: { title: 'Candide' },
  });
  expect(await points()).toBe(before + 40);
  expect(await today()).toMatchObject({ status: 'won', clues_revealed: ['Classique'], streak: 4 });

  passTime(store, 24);
  const next = await today();
  // The win made four days in a row, so the new riddle stands on the fifth.
  expect(next).toMatchObject({ status: 'playing', streak: 5 });
  expect(next.book).toBeUndefined();
  // Five wrong guesses leave the game open. The sixth closes it and shows the book.
  for (const title of ['a', 'b', 'c', 'd', 'e']) await guess(title);
  expect((await guess('f')).data).toMatchObject({
    status: 'lost',
    book: { title: expect.any(String) },
  });
});

test('a challenge is for friends, who answer once', async () => {
  const { store, send, signIn } = testClient();
  await signIn(MIORA);
  const [, friend, , stranger] = store.accounts;
  const launch = (friendUuids: unknown[]) =>
    send('POST', '/api/friend-challenges', { name: 'À deux', targetCount: 2, friendUuids });
  expect(await launch([stranger?.uuid])).toMatchObject({ success: false });
  expect(await launch([friend?.uuid])).toMatchObject({ success: true });

  await signIn('034 00 000 02');
  const mine = async () =>
    (await send<FriendChallenge[]>('GET', '/api/friend-challenges/mine')).data;
  const { uuid } = (await mine())[0]!;
  // The app shows the first one.
  const active = async () =>
    (await send<FriendChallenge[]>('GET', '/api/friend-challenges/active')).data;
  // An index above zero proves two things: the challenge is listed, and another one comes before
  // it.
  expect((await active()).map((challenge) => challenge.uuid).indexOf(uuid)).toBeGreaterThan(0);
  const answer = (action: string) =>
    send('POST', `/api/friend-challenges/${uuid}/respond`, { action });
  expect(await answer('accept')).toMatchObject({ success: true });
  expect(await answer('decline')).toMatchObject({ success: false });
  expect((await mine())[0]?.participants).toMatchObject([
    { status: 'accepted' },
    { status: 'accepted' },
  ]);
});

/*
 * Checks the review routes through real requests on the demo data: first who may write, change and
 * delete a review, then who is notified of likes, answers, mentions and reactions. Each test
 * builds its own client and store, so neither sees the other's changes. The expected counts and
 * names come from the seeded reviews and comments and change with them.
 */
import type { Notification } from '../../src/api/notifications';
import type { Review } from '../../src/api/reviews';
import { testClient } from '../testClient';

const READER = '034 00 000 01';
const WRITER = '034 00 000 04';
const FRIEND = '034 00 000 02';
const SUPER = '034 00 000 06';
const BODY = 'Un livre que je relirai, et que je prêterai à tous mes voisins.';

/**
 * Gives helpers that sign a member in before each request. They share one session, so calls must
 * be awaited one after another: two at once could run under the wrong member.
 */
function community() {
  const { store, send, signIn } = testClient();
  const as = async <Data>(phone: string, method: string, path: string, body?: object) => {
    await signIn(phone);
    return send<Data, { success: boolean }>(method, path, body);
  };
  const latest = async (phone: string) =>
    (await as<Review[]>(phone, 'GET', '/api/reviews?limit=20&page=1')).data[0]!;
  const news = async (phone: string) =>
    (await as<Notification[]>(phone, 'GET', '/api/notifications?page=1&limit=1')).data[0];
  return { store, as, latest, news };
}

test('whoever has read a book reviews it, and only the author rewrites the whole of it', async () => {
  const { store, as, latest } = community();
  // Account 1 is the reader, who may review this book because the loan is returned. If the demo
  // data had no such loan, the next line would throw.
  const read = store.loans.find((loan) => loan.borrowerId === 1 && loan.status === 'returned');
  const { bookUuid } = store.copies.find(({ id }) => id === read?.copyId)!;
  const review = { title: 'Relu', body: BODY, rating: 4, bookUuid };
  // An undefined bookUuid is dropped from the JSON, which leaves a book outside the catalogue. A
  // plain member may not review that.
  const unread = { ...review, bookUuid: undefined, extTitle: 'Un autre' };
  expect((await as(READER, 'POST', '/api/reviews', unread)).success).toBe(false);
  expect((await as(READER, 'POST', '/api/reviews', review)).success).toBe(true);

  const written = await latest(FRIEND);
  expect(written).toMatchObject({ title: 'Relu', rating: 4, book_uuid: bookUuid, likes_count: 0 });
  const path = `/api/reviews/${written.uuid}`;
  // Leaves the rating out, to show that a change replaces the whole review: the rating becomes
  // null instead of staying 4.
  const { rating: _, ...unrated } = review;
  expect((await as(FRIEND, 'PATCH', path, unrated)).success).toBe(false);
  expect((await as(READER, 'PATCH', path, unrated)).success).toBe(true);
  expect((await latest(READER)).rating).toBeNull();
  expect((await as('034 00 000 05', 'DELETE', path)).success).toBe(false);
  expect((await as(SUPER, 'DELETE', path)).success).toBe(true);
});

test('likes, answers, mentions and reactions reach whom they concern', async () => {
  const { store, as, latest, news } = community();
  // The newest seeded review, by account 4, with likes from 2, 3 and 14. The reader's like makes
  // four.
  const { uuid } = await latest(READER);
  const path = `/api/reviews/${uuid}`;
  const whole = async () => (await as<Review>(READER, 'GET', path)).data;
  expect((await whole()).my_liked).toBe(0);
  await as(READER, 'POST', `${path}/like`, {});
  expect(await whole()).toMatchObject({ my_liked: 1, likes_count: 4 });
  expect(await news(WRITER)).toMatchObject({
    type: 'review_like',
    body: `Miora a aimé « ${(await whole()).title} ».`,
    data: { reviewUuid: uuid },
  });
  // The next two requests withdraw the like and give it again, which must not notify the writer a
  // second time.
  const told = store.notifications.length;
  await as(READER, 'POST', `${path}/like`, {});
  await as(READER, 'POST', `${path}/like`, {});
  expect(store.notifications).toHaveLength(told);

  const [first] = (await whole()).comments!;
  expect(first?.reactions).toEqual([
    { emoji: 'heart', count: 3, userReacted: 1 },
    { emoji: 'thumbsup', count: 1, userReacted: 0 },
  ]);
  await as(READER, 'POST', `${path}/comments/${first?.uuid}/react`, { emoji: 'thumbsup' });
  // The reader moved from heart to thumbsup: 3 and 4 remain on the first, 1 and 14 are on the
  // second.
  expect((await whole()).comments?.[0]?.reactions).toMatchObject([{ count: 2 }, { count: 2 }]);

  const answer = {
    body: 'Moi aussi, @[all] et @[Voahirana Razafimandimby] !',
    parent_comment_id: first?.uuid,
  };
  await as(READER, 'POST', `${path}/comments`, answer);
  // Comments come in the order in which they were stored, so the new one is last.
  const answered = (await whole()).comments!.at(-1);
  // The request names the parent by uuid, but the record returns its numeric id.
  expect(answered?.parent_comment_id).toBe(first?.id);
  const data = { reviewUuid: uuid, commentUuid: answered?.uuid };
  expect(await news(FRIEND)).toMatchObject({
    type: 'comment_reply',
    body: 'Miora vous a répondu.',
    data,
  });
  expect(await news('034 00 000 03')).toMatchObject({
    type: 'review_mention',
    body: 'Miora vous a mentionné.',
    data,
  });
  // The reader is no super-administrator, so "@[all]" in the answer reaches nobody.
  expect((await news(SUPER))?.type).not.toBe('review_mention');
});

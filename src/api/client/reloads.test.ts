import { QueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';

import { queryClient } from './queryClient';
import { tellChanged, tellNews, type Topic } from './reloads';

const SHOWN: Topic[] = [
  'books',
  'challenges',
  'events',
  'friends',
  'livingBooks',
  'loans',
  'member',
  'members',
  'messages',
  'requests',
  'reviews',
  'salonMessages',
  'salons',
  'wishes',
];

test.each([
  ['borrow_request', 'loans'],
  ['return_confirmed', 'loans'],
  ['wishlist_available', 'books wishes'],
  ['catalog_approved', 'books loans requests wishes'],
  ['friend_accepted', 'friends'],
  ['comment_reply', 'reviews'],
  ['message', 'messages'],
  ['corvane', 'salonMessages'],
  ['corvane_invite', 'salons'],
  ['event_reminder', 'events'],
  ['living_book', 'livingBooks'],
  ['badge_unlocked', 'challenges'],
  ['account_update', 'member'],
  ['admin', 'loans members requests'],
])('after the notification "%s", pages load again that show: %s', async (type, old) => {
  queryClient.clear();
  const load = (topic: Topic) =>
    queryClient.fetchQuery({ queryKey: [topic], queryFn: () => 1, meta: { shows: [topic] } });
  await Promise.all(SHOWN.map(load));
  tellNews(type);
  const isOld = (topic: Topic) => queryClient.getQueryState([topic])?.isInvalidated;
  await waitFor(() => expect(SHOWN.filter(isOld).join(' ')).toBe(old));
});

test('a page that opens while something changes does not stay with the answer from before', async () => {
  const answers: ((text: string) => void)[] = [];
  const page = new QueryObserver(queryClient, {
    queryKey: ['opening'],
    queryFn: () => new Promise<string>((resolve) => answers.push(resolve)),
    meta: { shows: ['loans'] },
  });
  const stop = page.subscribe(() => undefined);
  tellChanged('loans');
  await waitFor(() => expect(answers).toHaveLength(2));
  answers[0]!('before');
  answers[1]!('after');
  await waitFor(() => expect(page.getCurrentResult().data).toBe('after'));
  stop();
});

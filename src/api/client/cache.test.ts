import AsyncStorage from '@react-native-async-storage/async-storage';
import { waitFor } from '@testing-library/react-native';

import { cleanupExpired, loadCache, saveCache } from './cache';
import { drafts } from './drafts';
import { rememberMember } from './lastMember';
import { queryClient } from './queryClient';

const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

beforeEach(() => AsyncStorage.clear());

test('an answer grows stale, is still given, and goes at twice its lifetime', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  await saveCache('books_mine', [{ uuid: 'a' }], { ttl: 300000 });
  const after = async (ms: number) => {
    now.mockReturnValue(1e12 + ms);
    return { removed: await cleanupExpired(), stored: await loadCache('books_mine') };
  };
  expect(await after(299999)).toMatchObject({
    removed: 0,
    stored: { data: [{ uuid: 'a' }], stale: false },
  });
  expect(await after(600000)).toMatchObject({ removed: 0, stored: { stale: true } });
  expect(await after(600001)).toEqual({ removed: 1, stored: null });
  now.mockRestore();
});

test('an answer that an earlier version stored reads like a new one', async () => {
  const old = { savedAt: Date.now(), data: [{ queue_count: '2', author: null }] };
  await AsyncStorage.setItem('tezi_cache_books_mine', JSON.stringify(old));
  expect((await loadCache('books_mine'))?.data).toStrictEqual([{ queue_count: 2 }]);
});

test.each([
  ['events_upcoming', { rows: 1 }],
  ['events_upcoming', 'Dune'],
  ['events_upcoming', [null, { uuid: 'a' }]],
  ['book_detail', [{ uuid: 'a' }]],
] as const)('a damaged answer in %s, %j, breaks no page', async (name, data) => {
  await saveCache(name, data);
  expect(await loadCache(name)).toBeNull();
});

test('the answer stored longest ago makes room; the unkeyed one stays', async () => {
  await saveCache('messages', 'all');
  const now = jest.spyOn(Date, 'now');
  for (const [i, key] of ['a', 'b', 'c'].entries()) {
    now.mockReturnValue(1e12 + i);
    await saveCache('messages', key, { key, maxEntries: 2 });
    await settle();
  }
  now.mockRestore();
  expect(await AsyncStorage.getAllKeys()).toEqual([
    'tezi_cache_messages',
    'tezi_cache_messages_b',
    'tezi_cache_messages_c',
  ]);
});

test('another member finds nothing of the previous one', async () => {
  await rememberMember('hery');
  await saveCache('messages', [{ content: 'private' }], { key: 'soa' });
  await AsyncStorage.setItem('tezi-reading-session', 'running');
  await AsyncStorage.setItem('tezi_addbook_draft', '{"title":"Dune"}');
  await rememberMember('hery');
  expect(await loadCache('messages', { key: 'soa' })).not.toBeNull();
  await rememberMember('soa');
  expect(await loadCache('messages', { key: 'soa' })).toBeNull();
  expect(await AsyncStorage.getItem('tezi-reading-session')).toBeNull();
  expect(await AsyncStorage.getItem('tezi_addbook_draft')).toBeNull();
});

test('what one tab remembers of a member is nothing to the next, whom another tab knows already', async () => {
  await rememberMember('hery');
  queryClient.setQueryData(['devices'], 'private');
  drafts.set('tahina', 'À demain');
  await rememberMember('hery');
  expect(queryClient.getQueryData(['devices'])).toBe('private');
  expect(drafts.get('tahina')).toBe('À demain');
  await AsyncStorage.setItem('tezi_member_uuid', 'soa');
  await rememberMember('soa');
  expect(queryClient.getQueryData(['devices'])).toBeUndefined();
  expect(drafts.get('tahina')).toBeUndefined();
});

test('a text that was being written is there when the app starts again, for its writer alone', async () => {
  const startAs = async (member: string) => {
    await rememberMember(member === 'hery' ? 'soa' : 'hery');
    await AsyncStorage.multiSet([
      ['tezi_member_uuid', 'hery'],
      ['tezi_unsent_texts', '{"tahina":"À demain"}'],
    ]);
    await rememberMember(member);
    return drafts.get('tahina');
  };
  expect(await startAs('hery')).toBe('À demain');
  expect(await startAs('soa')).toBeUndefined();
  expect(await AsyncStorage.getItem('tezi_unsent_texts')).toBeNull();
  drafts.set('tahina', 'À jeudi');
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(await AsyncStorage.getItem('tezi_unsent_texts')).toBe('{"tahina":"À jeudi"}');
  // Once the text is sent, it does not come back either.
  drafts.delete('tahina');
  await waitFor(async () => expect(await AsyncStorage.getItem('tezi_unsent_texts')).toBe('{}'));
});

test('what is not JSON counts as nothing and is cleaned up', async () => {
  await AsyncStorage.setItem('tezi_cache_catalog', 'oops');
  expect(await loadCache('catalog')).toBeNull();
  expect(await cleanupExpired()).toBe(1);
});

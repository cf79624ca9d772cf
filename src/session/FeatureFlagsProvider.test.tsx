import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { scriptedFetch } from '../testing/scriptedFetch';
import { watchReturns } from '../testing/watchReturns';
import { FeatureFlagsProvider, useFeatureFlags } from './FeatureFlagsProvider';

const KEY = 'tezi_feature_flags_cache';
const noAvatar = { flags: { profile_avatar_edit: false, unknown_flag: false } };
const flag = (flagKey: unknown, isEnabled: unknown) => ({ flagKey, isEnabled });
const offline = new TypeError('Network request failed');

const start = async () => {
  const { result } = renderHook(useFeatureFlags, { wrapper: FeatureFlagsProvider });
  expect(result.current.isEnabled('borrows_paused')).toBe(false);
  await waitFor(() => expect(result.current.loading).toBe(false));
  return result;
};

const PAUSES = ['borrows_paused', 'skip_otp_verification'];
const mixed = [
  flag('borrows_paused', 1),
  flag('skip_otp_verification', 0),
  flag('homescreen_author_spotlight', 0),
  flag('profile_avatar_edit', false),
  flag(7, false),
];

test.each([
  [
    'the service says what is on',
    { success: true, data: mixed },
    ['skip_otp_verification', 'profile_avatar_edit'],
  ],
  ['a degraded answer takes nothing away', { success: false, degraded: true }, PAUSES],
  ['without an answer, the last known ones count', offline, [...PAUSES, 'profile_avatar_edit']],
])('%s', async (_name, answer, off) => {
  await AsyncStorage.setItem(KEY, JSON.stringify({ ...noAvatar, fetchedAt: Date.now() - 300000 }));
  scriptedFetch(() => (answer instanceof Error ? answer : { body: answer }));
  const { current } = await start();
  expect(Object.keys(current.flags)).toHaveLength(7);
  expect(Object.keys(current.flags).filter((key) => !current.isEnabled(key))).toEqual(off);
  expect(current.isEnabled('unknown_flag')).toBe(true);
});

test('fresh flags cost no request, unless a refresh or the return to the app asks for one', async () => {
  const comeBack = watchReturns();
  await AsyncStorage.setItem(KEY, JSON.stringify({ ...noAvatar, fetchedAt: Date.now() - 200000 }));
  let data: object[] = [];
  const sent = scriptedFetch(() => ({ body: { success: true, data } }));
  const result = await start();
  expect([sent.length, result.current.isEnabled('profile_avatar_edit')]).toEqual([0, false]);
  await act(() => result.current.refresh());
  expect([sent.length, result.current.isEnabled('profile_avatar_edit')]).toEqual([1, true]);
  expect(JSON.parse((await AsyncStorage.getItem(KEY)) ?? '')).toMatchObject({ flags: {} });
  data = [flag('borrows_paused', true)];
  await act(async () => comeBack());
  await waitFor(() => expect(result.current.isEnabled('borrows_paused')).toBe(true));
});

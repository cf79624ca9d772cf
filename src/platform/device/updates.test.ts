import { addUpdatesStateChangeListener, fetchUpdateAsync } from 'expo-updates';

import { updates } from './updates';

jest.mock('expo-updates', () => ({
  fetchUpdateAsync: jest.fn(),
  addUpdatesStateChangeListener: jest.fn(() => ({ remove: () => undefined })),
}));

test('a new version is told once, however often the phone reports it', () => {
  const told = jest.fn();
  updates.onAvailable(told);
  const [report] = jest.mocked(addUpdatesStateChangeListener).mock.lastCall!;
  for (const isUpdateAvailable of [false, true, true, false, true]) {
    report({ context: { isUpdateAvailable } } as Parameters<typeof report>[0]);
  }
  expect(told).toHaveBeenCalledTimes(2);
});

test.each([true, false])(
  'a download that brings something new (%s) is told as such',
  async (isNew) => {
    jest.mocked(fetchUpdateAsync).mockResolvedValue({ isNew } as never);
    expect(await updates.download()).toBe(isNew);
  },
);

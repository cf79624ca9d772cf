import { renderHook } from '@testing-library/react-native';

import { usePagesUntilFound } from './usePagesUntilFound';

test('pages without a match are followed by the next ones, until the list grows or ends', () => {
  const onEndReached = jest.fn();
  const list = { hasMore: true, error: null, refreshing: false, onEndReached };
  const { rerender } = renderHook(
    ({ loaded, found, hasMore = true }: { loaded: number; found: number; hasMore?: boolean }) =>
      usePagesUntilFound({ ...list, hasMore, data: Array(loaded).fill(null) }, found),
    { initialProps: { loaded: 20, found: 20 } },
  );
  const asksAfter = (...props: Parameters<typeof rerender>) => {
    onEndReached.mockClear();
    rerender(...props);
    return onEndReached.mock.calls.length > 0;
  };
  expect(asksAfter({ loaded: 20, found: 1 })).toBe(false);
  expect(asksAfter({ loaded: 40, found: 1 })).toBe(true);
  expect(asksAfter({ loaded: 60, found: 1 })).toBe(true);
  expect(asksAfter({ loaded: 80, found: 2 })).toBe(false);
  expect(asksAfter({ loaded: 80, found: 0 })).toBe(true);
  expect(asksAfter({ loaded: 90, found: 0, hasMore: false })).toBe(false);
});

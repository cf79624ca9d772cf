import { renderHook } from '@testing-library/react-native';

import { useLastKnown } from './useLastKnown';

test('a count stays while the next one loads, and 0 is one', () => {
  const { result, rerender } = renderHook(useLastKnown<number>, { initialProps: null });
  const shown = [7, undefined, 0, null].map((count) => {
    rerender(count);
    return result.current;
  });
  expect(shown).toEqual([7, 7, 0, 0]);
});

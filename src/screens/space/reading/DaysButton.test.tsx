import { fireEvent, render, screen } from '@testing-library/react-native';

import { generateYearActivity } from '../../../utils/yearActivity';
import { DaysButton } from './DaysButton';

test('the days of a year are gone through and chosen in one stop, or touched', () => {
  const { weeks } = generateYearActivity('2026-06-10', 0, {
    '2026-06-09': { pages: 12, durationMs: 0 },
  });
  const choose = jest.fn();
  render(
    <DaysButton weeks={weeks} pitch={12} onPress={choose}>
      {null}
    </DaysButton>,
  );
  const days = () => screen.getByRole('adjustable');
  const act = (actionName: string) =>
    fireEvent(days(), 'accessibilityAction', { nativeEvent: { actionName } });
  const touch = (locationX: number, locationY: number) =>
    fireEvent.press(days(), { nativeEvent: { locationX, locationY } });

  act('increment');
  expect(days()).toHaveAccessibilityValue({ text: '10 juin 2026, pas de lecture' });
  act('decrement');
  expect(days()).toHaveAccessibilityValue({ text: '9 juin 2026, 12 pages lues' });
  act('activate');
  touch(52 * 12 + 5, 5);
  touch(52 * 12 + 5, 6 * 12 + 5);
  expect(choose.mock.calls.map(([{ date }]) => date)).toEqual(['2026-06-09', '2026-06-08']);
});

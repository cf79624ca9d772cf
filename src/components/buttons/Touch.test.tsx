import { fireEvent, render, screen } from '@testing-library/react-native';

import { minHitSlop } from '../../platform/a11y';
import { Touch } from './Touch';

it.each([
  ['an icon', 24, 24, minHitSlop],
  ['a line of text', 300, 20, minHitSlop],
  ['a row', 300, 44, undefined],
])(
  '%s takes the taps beside it only while it is smaller than a fingertip',
  (_, width, height, room) => {
    render(<Touch label="Ouvrir" />);
    const touch = screen.getByRole('button', { name: 'Ouvrir' });
    fireEvent(touch, 'layout', { nativeEvent: { layout: { width, height } } });
    expect(screen.getByRole('button').props.hitSlop).toEqual(room);
  },
);

it('ignores a second tap while the first is being sent', () => {
  const send = jest.fn(() => new Promise(() => {}));
  render(<Touch label="Envoyer" onPress={send} />);
  fireEvent.press(screen.getByRole('button'));
  fireEvent.press(screen.getByRole('button'));
  expect(send).toHaveBeenCalledTimes(1);
});

it.each([
  ['switch', { checked: true }],
  ['checkbox', { checked: true }],
  ['tab', { selected: true }],
] as const)('says what is chosen as a %s', (role, state) => {
  render(<Touch label="Rappels" role={role} isChosen disabled />);
  screen.getByRole(role, { name: 'Rappels', disabled: true, ...state });
});

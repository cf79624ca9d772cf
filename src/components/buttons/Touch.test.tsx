import { fireEvent, render, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';

import { minHitSlop } from '../../platform/a11y';
import { CoverImage } from '../book/CoverImage';
import { Card } from '../lists/Card';
import { Avatar } from '../members/Avatar';
import { StatusBadge } from '../notices/StatusBadge';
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

const parts = (
  <>
    <Avatar name="Soa" />
    <CoverImage cover={{}} />
    <StatusBadge label="Disponible" />
  </>
);

it.each([
  ['a labelled button', () => <Touch label="Ouvrir">{parts}</Touch>, 1],
  [
    'a labelled card',
    () => (
      <Card onPress={jest.fn()} accessibilityLabel="Ouvrir">
        {parts}
      </Card>
    ),
    1,
  ],
  ['a card that is not pressed', () => <Card accessibilityLabel="Livre">{parts}</Card>, 3],
])(
  'in %s, an Android screen reader stops as often as there is something to say',
  (_, draw, stops) => {
    jest.replaceProperty(Platform, 'OS', 'android');
    render(draw());
    const isStop = ({ type, props }: { type: unknown; props: { accessible?: boolean } }) =>
      typeof type === 'string' && props.accessible === true;
    expect(screen.UNSAFE_root.findAll(isStop)).toHaveLength(stops);
    jest.restoreAllMocks();
  },
);

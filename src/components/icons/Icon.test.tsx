import { fireEvent, render, screen } from '@testing-library/react-native';
import { Path, Svg } from 'react-native-svg';

import { glyphs } from '../../theme/glyphs';
import { Colors } from '../../theme/tokens';
import { Icon, IconTouchable } from './Icon';

const drawn = () => screen.UNSAFE_getByType(Path).props.d as string;

it.each([
  ['mci:whatsapp', glyphs['message-circle']],
  ['unknown', glyphs.circle],
  ['constructor', glyphs.circle],
])('draws "%s"', (name, path) => {
  render(<Icon name={name} />);
  expect(drawn()).toBe(path);
});

it('is 24 points in the accent unless told otherwise, and silent without a label', () => {
  render(<Icon name="book" testID="icon" />);
  const icon = () => screen.getByTestId('icon', { includeHiddenElements: true });
  expect(icon()).toHaveProp('bbWidth', 24);
  expect(icon()).toHaveProp('accessibilityElementsHidden', true);
  expect(screen.UNSAFE_getByType(Svg).props.stroke).toBe(Colors.gold);
  screen.rerender(<Icon name="book" accessibilityLabel="Livre" />);
  screen.getByRole('image', { name: 'Livre' });
});

it('has a button that speaks for itself', () => {
  const onPress = jest.fn();
  render(<IconTouchable name="x" onPress={onPress} />);
  fireEvent.press(screen.getByRole('button', { name: 'Bouton' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

import { Avatar } from './Avatar';

test.each([
  [{ name: '  élodie', size: 40 }, 'É', 'Avatar de   élodie', 40],
  [{ name: '🌿 Zo', size: 'sm' }, '🌿', 'Avatar de 🌿 Zo', 32],
  [{ name: null }, '?', 'Avatar de utilisateur', 48],
] as const)('%j shows %s', (props, initial, label, width) => {
  render(<Avatar {...props} />);
  screen.getByText(initial);
  expect(StyleSheet.flatten(screen.getByLabelText(label).props.style)).toMatchObject({ width });
});

test('a photo that does not load gives way to the initial, until there is another', () => {
  const { rerender } = render(<Avatar name="Zo" uri="a.jpg" />);
  fireEvent(screen.UNSAFE_getByType(Image), 'error');
  screen.getByText('Z');
  rerender(<Avatar name="Zo" uri="/b.jpg" />);
  expect(screen.UNSAFE_getByType(Image).props.source).toBe('http://localhost/b.jpg');
});

test('an avatar that leads to a profile is one button', () => {
  const open = jest.fn();
  render(<Avatar name="Zo" onPress={open} />);
  fireEvent.press(screen.getByRole('button', { name: 'Avatar de Zo — Voir le profil' }));
  expect(open).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('image')).toBeNull();
});

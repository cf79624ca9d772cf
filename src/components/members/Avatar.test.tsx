import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

import { AuthProvider } from '../../session/AuthProvider';
import { PresenceProvider } from '../../session/PresenceProvider';
import { SocketProvider } from '../../session/SocketProvider';
import { fakeService } from '../../testing/fakeChannel';
import { scriptedFetch } from '../../testing/scriptedFetch';
import { storeSession } from '../../testing/storeSession';
import { Avatar } from './Avatar';

jest.mock('socket.io-client', () => jest.requireActual('../../testing/fakeChannel'));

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

test('an avatar tells whether the member is there', async () => {
  scriptedFetch(() => ({ body: { success: true, data: { uuid: 'me' } } }));
  await storeSession();
  render(
    <AuthProvider>
      <SocketProvider>
        <PresenceProvider>
          <Avatar name="Zo" userUuid="me" />
          <Avatar name="Hery" userUuid="not asked about yet" />
        </PresenceProvider>
      </SocketProvider>
    </AuthProvider>,
  );
  await screen.findByLabelText('Avatar de Zo — Hors ligne');
  await act(async () => fakeService.connect());
  screen.getByLabelText('Avatar de Zo — En ligne');
  screen.getByLabelText('Avatar de Hery');
});

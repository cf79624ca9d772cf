import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';

import { App } from '../../../app/App';
import { interrupt } from '../../../testing/interrupt';

afterEach(() => jest.restoreAllMocks());

test('a refused sign-in says why and keeps what was typed; a number may be written in any way', async () => {
  await AsyncStorage.setItem('tezi_onboarded', '1');
  render(<App />);
  const phone = await screen.findByPlaceholderText('034 12 345 67');
  const password = screen.getByPlaceholderText('••••••••');
  const signIn = (number: string, secret: string) => {
    fireEvent.changeText(phone, number);
    fireEvent.changeText(password, secret);
    fireEvent.press(screen.getByRole('button', { name: 'Se connecter' }));
  };
  signIn('034 00 000 01', '');
  await screen.findByText('Numéro de téléphone et mot de passe requis');
  signIn('034 00 00', 'demo-1234');
  await screen.findByText(/^Numéro de téléphone invalide/);
  let answerNow = () => {};
  const held = new Promise<void>((resolve) => (answerNow = resolve));
  interrupt((request, answer) => (request.endsWith('/login') ? held.then(answer) : undefined));
  signIn('034 00 000 01', 'demo-4321');
  await waitFor(() => expect(phone.props.editable).toBe(false));
  answerNow();
  await screen.findByText('Numéro de téléphone ou mot de passe incorrect.');
  expect([phone.props.value, password.props.value]).toEqual(['034 00 000 01', 'demo-4321']);
  await waitFor(() => expect(phone.props.editable).toBe(true));
  signIn(' +261 34-00-000-01 ', 'demo-1234');
  await screen.findByRole('tab', { name: 'Catalogue' });

  // The service has ended the session: the page says so until the message is closed.
  await act(async () => globalThis.__teziSessionExpired?.());
  await screen.findByText('Votre session a expiré. Veuillez vous reconnecter.');
  fireEvent.press(screen.getByRole('button', { name: 'Fermer le message' }));
  expect(screen.queryByText(/^Votre session a expiré/)).toBeNull();
});

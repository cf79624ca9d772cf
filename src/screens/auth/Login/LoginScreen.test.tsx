import AsyncStorage from '@react-native-async-storage/async-storage';
import { fireEvent, render, screen } from '@testing-library/react-native';

import { App } from '../../../app/App';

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
  signIn('034 00 000 01', 'demo-4321');
  await screen.findByText('Numéro de téléphone ou mot de passe incorrect.');
  expect([phone.props.value, password.props.value]).toEqual(['034 00 000 01', 'demo-4321']);
  signIn(' +261 34-00-000-01 ', 'demo-1234');
  await screen.findByRole('tab', { name: 'Catalogue' });
});

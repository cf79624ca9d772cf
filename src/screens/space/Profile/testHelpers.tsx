import { fireEvent, screen } from '@testing-library/react-native';

import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { ProfileScreen } from './ProfileScreen';

const Screen = () => (
  <ThemeProvider>
    <ProfileScreen />
  </ThemeProvider>
);
export const open = (phone: string, params?: { initialTab?: string }) =>
  openScreen('Profile', Screen, { phone: `034 00 000 ${phone}`, params, from: 'Home' });
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(field), text);
/** In the field that searches the whole page. */
export const search = (text: string) =>
  fireEvent.changeText(screen.getByLabelText("Rechercher dans l'Espace", { exact: true }), text);
export const SAVE = 'Enregistrer les modifications du profil';

import { fireEvent, screen } from '@testing-library/react-native';

import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { AdminSuiviBorrowsScreen } from './AdminSuiviBorrowsScreen';

const Screen = () => (
  <ThemeProvider>
    <AdminSuiviBorrowsScreen />
  </ThemeProvider>
);
export const open = () => openScreen('AdminSuiviBorrows', Screen, { phone: '034 00 000 06' });
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
export const pressTab = async (name: string) =>
  fireEvent.press(await screen.findByRole('tab', { name }));
export const answer = (data: object) => Response.json({ success: true, data });

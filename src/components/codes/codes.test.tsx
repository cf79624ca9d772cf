import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { useState } from 'react';
import { Linking, Share } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

import { usePaginatedList } from '../../hooks/usePaginatedList';
import { openScreen } from '../../testing/openScreen';
import { reads } from '../../testing/reads';
import { SharingButtons } from '../buttons/SharingButtons';
import { ToastProvider } from '../feedback/ToastProvider';
import { CodeCard } from './CodeCard';
import { CopyCode } from './CopyCode';
import { QrImage } from './QrImage';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn() }));

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test.each([
  [true, 'Code copié'],
  [false, 'Copie impossible : notez le code.'],
])('a code that was copied (%s) is told as such', async (isCopied, toast) => {
  jest.mocked(setStringAsync).mockResolvedValue(isCopied);
  render(
    <ToastProvider>
      <CopyCode code="AB12" label="Copier" accessibilityLabel="Copier le code" toast="Code copié" />
    </ToastProvider>,
  );
  press('Copier le code');
  await screen.findByText(toast);
  expect(setStringAsync).toHaveBeenLastCalledWith('AB12');
});

test('a code goes by WhatsApp, by the phone’s own sheet where that is missing, or by SMS', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const canOpen = jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  render(
    <ToastProvider>
      <SharingButtons
        message="Le code : AB12"
        title="Code"
        sms="AB12"
        failure="Partage impossible"
      />
    </ToastProvider>,
  );
  press('Partager le code via WhatsApp');
  await waitFor(() =>
    expect(open).toHaveBeenCalledWith(expect.stringMatching(/^whatsapp:.*AB12$/)),
  );
  expect(share).not.toHaveBeenCalled();
  canOpen.mockResolvedValue(false);
  press('Partager le code via WhatsApp');
  await waitFor(() => expect(share).toHaveBeenCalledTimes(1));
  expect(share.mock.lastCall![0]).toMatchObject({ message: 'Le code : AB12', title: 'Code' });
  canOpen.mockRejectedValue(new Error('refused'));
  press('Partager le code via WhatsApp');
  await screen.findByText('Partage impossible');

  open.mockRejectedValue(new Error('no SMS'));
  press('Partager le code par SMS');
  await screen.findByText("Impossible d'ouvrir les SMS");
  expect(open).toHaveBeenLastCalledWith('sms:&body=AB12');
});

test('the QR code holds the code, also the next one', async () => {
  render(<QrImage code="AB12" />);
  await screen.findByRole('image', { name: 'QR code' });
  const drawn = () => screen.UNSAFE_getByType(QRCode).props.value;
  expect(drawn()).toBe('AB12');
  screen.rerender(<QrImage code="CD34" />);
  expect(drawn()).toBe('CD34');
});

test('the loans load again once the code that hands one over is closed', async () => {
  const load = jest.fn(async () => ({ success: true, data: [] }));
  let close = () => {};
  function Loans() {
    const [isOpen, setOpen] = useState(true);
    close = () => setOpen(false);
    usePaginatedList({ key: ['loans'], fetcher: load, shows: ['loans'] });
    const card = { label: 'Code de retour', code: 'AB12', expiresAt: '2026-03-03T11:05:00Z' };
    return isOpen && <CodeCard {...card} />;
  }
  await openScreen('Borrows', Loans);
  await screen.findByText('AB12');
  reads("Code de retour | AB12 | Valide jusqu'au 3 mars 14:05");
  await waitFor(() => expect(load).toHaveBeenCalledTimes(1));
  act(close);
  await waitFor(() => expect(load).toHaveBeenCalledTimes(2));
});

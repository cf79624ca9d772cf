import { act, fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { SUPPORT_WHATSAPP } from '../../../utils/supportContacts';
import { AboutScreen } from './AboutScreen';

afterEach(() => jest.restoreAllMocks());

test('who the association is, and how to reach it', async () => {
  const opened = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error());
  const isKnown = jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false);
  const navigation = await openScreen('About', AboutScreen);
  await screen.findByText('Adresse');
  reads('Organisation | Tezi Varandel | Description | Une association de lecteurs');
  reads(`Email | contact@tezi-varandel.example | Téléphone | 034 00 000 00 |
    WhatsApp | +261 34 00 000 00 | Adresse | Escalier`);
  fireEvent.press(screen.getByRole('button', { name: 'Ouvrir E-mail' }));
  await screen.findByText('Aucune application e-mail configurée.');
  expect(opened).toHaveBeenCalledWith(expect.stringMatching(/^mailto:support@/));
  isKnown.mockResolvedValue(true);
  fireEvent.press(screen.getByRole('button', { name: 'Ouvrir WhatsApp' }));
  await screen.findByText("Impossible d'ouvrir WhatsApp.");
  expect(opened).toHaveBeenLastCalledWith(SUPPORT_WHATSAPP);

  fireEvent.press(screen.getByRole('button', { name: 'Ouvrir les réglages de confidentialité' }));
  expect(navigation.getCurrentRoute()?.name).toBe('Privacy');
  act(() => navigation.goBack());

  fireEvent(screen.getByRole('button', { name: 'Version 1.0.0 build 1' }), 'longPress');
  expect(navigation.getCurrentRoute()?.name).toBe('DevSettings');
});

test('without the association’s record the page still opens', async () => {
  interrupt((request) =>
    request.endsWith('/api/organization') ? Response.json({ success: true }) : undefined,
  );
  await openScreen('About', AboutScreen);
  await screen.findByText(/^Informations indisponibles/);
  screen.getByText('Version 1.0.0 (build 1)');
});

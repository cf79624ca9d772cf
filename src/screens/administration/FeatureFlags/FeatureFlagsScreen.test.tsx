import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { FeatureFlagsProvider } from '../../../session/FeatureFlagsProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { FeatureFlagsScreen } from './FeatureFlagsScreen';

const Screen = () => (
  <FeatureFlagsProvider>
    <FeatureFlagsScreen />
  </FeatureFlagsProvider>
);
const open = () => openScreen('FeatureFlags', Screen, { phone: '034 00 000 06' });
const flag = (name: string) => screen.findByRole('switch', { name });
const CHALLENGES = 'Activer : Défis de lecture';

afterEach(() => jest.restoreAllMocks());

test('a switch stays as the service took it, and falls back when it did not', async () => {
  let isCut = false;
  interrupt((request) =>
    isCut && request.startsWith('PATCH') ? Promise.reject(new TypeError()) : undefined,
  );
  await open();
  await screen.findByText(/^Les changements prennent effet/);
  fireEvent.press(await flag(CHALLENGES));
  await screen.findByText('Flag homescreen_reading_challenge désactivé.');
  expect(await flag(CHALLENGES)).not.toBeChecked();
  fireEvent.press(await flag(CHALLENGES));
  await screen.findByText('Flag homescreen_reading_challenge activé.');
  expect(bodiesOf('PATCH')).toEqual([{ isEnabled: false }, { isEnabled: true }]);
  isCut = true;
  fireEvent.press(await flag(CHALLENGES));
  await screen.findByText(/^Erreur réseau — le flag/, {}, { timeout: 5000 });
  expect(await flag(CHALLENGES)).toBeChecked();
});

test('a pause that stands only in the switch can be ended', async () => {
  const asked = interrupt((request) => {
    const isEnabled = !asked.includes('PATCH /api/admin/feature-flags/borrows_paused');
    return request === 'GET /api/feature-flags'
      ? Response.json({ success: true, data: [{ flagKey: 'borrows_paused', isEnabled }] })
      : undefined;
  });
  await open();
  const pause = () => flag('Emprunts en pause');
  await waitFor(async () => expect(await pause()).toBeChecked());
  await waitFor(async () => expect(await pause()).toBeEnabled());
  fireEvent.press(await pause());
  await waitFor(async () => expect(await pause()).not.toBeChecked());
});

test('borrowing is paused with a reason, and goes on again, also where the service has no such switch', async () => {
  interrupt((request) =>
    request.startsWith('PATCH')
      ? Response.json({ success: false, message: 'Flag inconnu.' }, { status: 404 })
      : undefined,
  );
  await open();
  const pause = () => flag('Emprunts en pause');
  fireEvent.changeText(await screen.findByPlaceholderText('Lu par les membres'), 'Inventaire');
  await waitFor(async () => expect(await pause()).toBeEnabled());
  fireEvent.press(await pause());
  await screen.findByText(/Motif : Inventaire/);
  await screen.findByText(/^En pause par Hasina Raveloarison\./);
  expect(screen.queryByPlaceholderText('Lu par les membres')).toBeNull();
  fireEvent.press(await pause());
  await screen.findByText('Les emprunts ont repris.');
  await screen.findByPlaceholderText('Lu par les membres');
});

test('borrowing can be paused when nothing says whether it is', async () => {
  interrupt((request) =>
    request.endsWith('/pause-status') ? new Response('', { status: 500 }) : undefined,
  );
  await open();
  await waitFor(async () => expect(await flag('Emprunts en pause')).toBeEnabled());
  fireEvent.press(await flag('Emprunts en pause'));
  await screen.findByText('Les emprunts sont en pause.');
});

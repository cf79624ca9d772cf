import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { FeatureFlagsProvider } from '../../../session/FeatureFlagsProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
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

test.each([
  ['only in the switch', false],
  ['in the switch and at the service', true],
])('a pause that stands %s can be ended', async (_, isAtService) => {
  const asked = interrupt((request) => {
    const isOver = asked.includes('POST /api/admin/borrows/resume');
    switch (request) {
      case 'GET /api/feature-flags': {
        const isEnabled = !asked.includes('PATCH /api/admin/feature-flags/borrows_paused');
        return Response.json({ success: true, data: [{ flagKey: 'borrows_paused', isEnabled }] });
      }
      case 'GET /api/admin/borrows/pause-status':
        return Response.json({ success: true, data: { paused: isAtService && !isOver } });
      case 'POST /api/admin/borrows/resume':
        return Response.json({ success: isAtService });
    }
    return undefined;
  });
  await open();
  const pause = () => flag('Emprunts en pause');
  await waitFor(async () => expect(await pause()).toBeChecked());
  await waitFor(async () => expect(await pause()).toBeEnabled());
  screen.getByText('En pause.');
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
  fireEvent.changeText(await screen.findByPlaceholderText('Lu par les membres'), 'Inventaire ');
  await waitFor(async () => expect(await pause()).toBeEnabled());
  fireEvent.press(await pause());
  await screen.findByText(/Motif : Inventaire/);
  await screen.findByText(/^En pause par Hasina Raveloarison\./);
  expect(screen.queryByPlaceholderText('Lu par les membres')).toBeNull();
  await waitFor(async () => expect(await pause()).toBeEnabled());
  fireEvent.press(await pause());
  await screen.findByText('Les emprunts ont repris.');
  expect(await screen.findByPlaceholderText('Lu par les membres')).toHaveProp('value', '');
  expect(bodiesOf('POST').slice(-2)).toEqual([{ reason: 'Inventaire' }, {}]);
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

test('a switch stays as the service took it, and falls back when it did not', async () => {
  let isCut = false;
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  interrupt((request, send) => {
    if (!request.startsWith('PATCH')) return undefined;
    return isCut ? Promise.reject(new TypeError()) : held.then(send);
  });
  await open();
  await screen.findByText(/^Les changements prennent effet/);
  reads(`Profil | Controle des fonctionnalites du profil membre. |
    Autoriser la modification de la photo de profil | Si active : les membres peuvent`);
  fireEvent.press(await flag(CHALLENGES));
  await waitFor(async () => expect(await flag(CHALLENGES)).toBeDisabled());
  expect(await flag(CHALLENGES)).not.toBeChecked();
  fireEvent.press(await flag('Activer : Envie de lecture (wishlist)'));
  reply();
  await screen.findByText('Flag homescreen_reading_challenge désactivé.');
  expect(await flag(CHALLENGES)).not.toBeChecked();
  expect(await flag('Activer : Envie de lecture (wishlist)')).toBeChecked();
  fireEvent.press(await flag(CHALLENGES));
  await screen.findByText('Flag homescreen_reading_challenge activé.');
  expect(bodiesOf('PATCH')).toEqual([{ isEnabled: false }, { isEnabled: true }]);
  isCut = true;
  fireEvent.press(await flag(CHALLENGES));
  await screen.findByText(/^Erreur réseau — le flag/, {}, { timeout: 5000 });
  expect(await flag(CHALLENGES)).toBeChecked();
});

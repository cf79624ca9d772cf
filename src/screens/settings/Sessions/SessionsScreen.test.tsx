import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { devices } from '../../../api/devices';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { deviceTime } from '../../../utils/dates';
import { SessionsScreen } from './SessionsScreen';

const WithDialogs = () => (
  <TeziAlertProvider>
    <SessionsScreen />
  </TeziAlertProvider>
);
/** The newest button of that name: a dialog's comes after the page's. */
const press = async (name: string) =>
  fireEvent.press((await screen.findAllByRole('button', { name })).at(-1)!);
const refusal = (message?: string) => Response.json({ success: false, message });

afterEach(() => jest.restoreAllMocks());

test('a device stays until the service has signed it out', async () => {
  let answer: Response | undefined = refusal('Réessayez dans une minute.');
  const asked = interrupt((request) => (request.startsWith('DELETE') ? answer : undefined));
  await openScreen('Sessions', WithDialogs);
  await screen.findByText('Cet appareil');
  const { data = [] } = await devices.list();
  const { created_at: since, expires_at: until } = data.find((device) => !device.is_current)!;
  reads(`Android — Chrome | Dernière activité ${deviceTime(since)} |
    Connectée le ${deviceTime(since)} | Expire le ${deviceTime(until)} | IP : 41.188.12.7`);
  screen.getByRole('button', { name: /^Session courante/, disabled: true });

  await press('Révoquer la session Android — Chrome');
  await press('Révoquer');
  await screen.findByText('Réessayez dans une minute.');
  expect(screen.queryByText('Session révoquée.')).toBeNull();
  screen.getByText('Android — Chrome');

  answer = undefined;
  await press('Révoquer toutes les autres sessions');
  await press('Tout révoquer');
  await screen.findByText('Autres sessions révoquées.');
  await waitFor(() => expect(screen.queryByText('Android — Chrome')).toBeNull());
  screen.getByText('Cet appareil');
  expect(screen.queryByText('Révoquer toutes les autres sessions')).toBeNull();
  expect(asked.filter((request) => request.startsWith('DELETE'))).toEqual([
    expect.stringMatching(/\/sessions\/\d+$/),
    'DELETE /api/auth/sessions',
  ]);
});

test('a list that did not come comforts nobody', async () => {
  let isOut = true;
  interrupt((request) =>
    isOut && request === 'GET /api/auth/sessions' ? refusal('Service en maintenance.') : undefined,
  );
  await openScreen('Sessions', WithDialogs);
  await screen.findByText('Service en maintenance.');
  expect(screen.queryByText('Aucune autre session active')).toBeNull();
  isOut = false;
  await press('Réessayer');
  await screen.findByText('Cet appareil');
  await press('Révoquer la session Android — Chrome');
  await press('Révoquer');
  await screen.findByText('Session révoquée.');
  await waitFor(() => expect(screen.queryByText('Android — Chrome')).toBeNull());
});
